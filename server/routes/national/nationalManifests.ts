import type { Dayjs } from 'dayjs'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredManifest } from '../manifests/manifests'
import type { NationalEnterprise } from './nationalEnterprises'
import dayjs from 'dayjs'
import { changeYearValue, dateTimePattern } from '../../../src/records/dates'
import { add, toDecimalString } from '../../../src/records/quantities'
import { isWithin } from '../../areas'
import { table } from '../../db'
import { matches } from '../../rows'
import { weightOf } from '../ledgers/labels'
import { nationalNumber } from '../manifests/manifestNumbers'
import { manifests } from '../manifests/manifests'
import { pairing, visibleProvince } from './nationalEnterprises'
import { permitNumber } from './nationalPermits'

const stepTimes = ['createDate', 'ytime', 'ltime', 'starttime', 'arrivetime', 'jtime'] as const

/** Recent manifests of generated enterprises: copies of the app's manifests, with their last steps 15 minutes apart. */
const generatedManifests = table((db): StoredManifest[] => {
  const reportedManifests = manifests(db).filter(({ status, enterid, resPaperno }) => ['3', '4', '5'].includes(status) && enterid && resPaperno)
  const pair = pairing(db)
  return Array.from({ length: reportedManifests.length && 960 }, (_, index) => {
    const model = reportedManifests[index % reportedManifests.length]
    const [from, to] = pair(model.enterid, model.jenterid, model.tranManifestType === '2', index)
    const id = String(50001 + index)
    return from && to ? [{ ...model, ...shiftedTimes(model, db.seededAt.subtract(15 * index, 'minute')), ...partiesOf(from, to), buslicense: permitNumber(to, model.buslicense), id, resPaperno: nationalNumber({ id, countrycode: from.dwszqx }) }] : []
  }).flat()
})

/** The manifest's step times, shifted so that the last step falls on the given time. */
function shiftedTimes(manifest: StoredManifest, last: Dayjs) {
  const takenSteps = stepTimes.filter(step => manifest[step])
  const shift = last.diff(manifest[takenSteps.at(-1)!])
  return Object.fromEntries(takenSteps.map(step => [step, dayjs(manifest[step]).add(shift).format(dateTimePattern)]))
}

function partiesOf(from: NationalEnterprise, to: NationalEnterprise) {
  return {
    enterid: from.qybh,
    cunitname: from.dwmc,
    cunitAddress: from.dwdz,
    clinkman: from.lxr,
    clinkmantel: from.lxrsj,
    countrycode: from.dwszqx,
    jenterid: to.qybh,
    junitname: to.dwmc,
    munitaddress: to.dwdz,
    jlinkman: to.lxr,
    jlinkmantel: to.lxrsj,
    jcountrycode: to.dwszqx,
  }
}

/** The manifest with this national number. */
export function nationalManifest(db: Database, number: unknown, tranManifestType: string) {
  const isRequested = (row: StoredManifest) => row.resPaperno === number && row.tranManifestType === tranManifestType
  return manifests(db).find(isRequested) ?? generatedManifests(db).find(isRequested)
}

/** The national platform has fewer statuses than the provinces. */
const statusOf = ({ status }: StoredManifest) => ['0', '0', '0', '1', '1', '2', '2', '3'][Number(status)]

const handOverDate = ({ ltime, createDate }: StoredManifest) => changeYearValue(ltime ?? createDate)

function list(call: Call) {
  const { db, body } = call
  const province = visibleProvince(call)
  const isInAreas = (code: string, ...areas: unknown[]) => areas.every(outer => isWithin(code, String(outer ?? '')))
  return [...manifests(db), ...generatedManifests(db)]
    .filter(row => row.resPaperno && row.tranManifestType === (Number(body.queryFlag) ? '2' : '1'))
    .filter(row => (!body.lStartDate || handOverDate(row) >= body.lStartDate) && (!body.lEndDate || handOverDate(row) <= body.lEndDate))
    .filter(({ countrycode, jcountrycode }) => [countrycode, jcountrycode].some(code => isWithin(code, province))
      && isInAreas(countrycode, body.provinceCode, body.cityCode, body.countryCode)
      && isInAreas(jcountrycode, body.jprovinceCode, body.jcityCode, body.jcountryCode))
    .map(row => ({
      manifestCode: row.resPaperno,
      status: statusOf(row),
      ltime: row.ltime,
      dataSource: row.dataSource,
      cunitName: row.cunitname,
      junitName: row.junitname,
      yname: row.yunitname,
      outNum: toDecimalString(add(...row.wasteList.map(line => weightOf(line.outnum, line)))),
    }))
    .filter(row => matches(row, { manifestCode: body.manifestCode, status: body.manifeststatus, cunitName: body.cUnitName, junitName: body.jUnitName }, 'manifestCode', 'status', 'cunitName', 'junitName'))
    .sort((one, other) => (other.ltime ?? '').localeCompare(one.ltime ?? ''))
}

/** The manifests that were reported to the national platform. */
export const nationalManifestRoutes: RouteGroup = (business) => {
  business.list('/nationalDepartment/getTranprovince', list)
}
