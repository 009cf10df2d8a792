import type { Call, RouteGroup } from '../../api'
import type { StoredManifest } from './manifests'
import { levelsOf } from '../../../src/records/areas'
import { changeDateValue, now } from '../../../src/records/dates'
import { isQuantity } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { isWithin } from '../../areas'
import { newId } from '../../db'
import { enterpriseOf } from '../../people'
import { permitWastes } from '../accounts/unitSearch'
import { permits } from '../plans/permits'
import { page } from './manifestLists'
import { provincialNumber } from './manifestNumbers'
import { manifests, parties } from './manifests'
import { reportOwnSteps } from './reporting'
import { advance, manifestFor, steps } from './steps'

/** An authority files a manifest for a producer without an account. It isn't based on a transfer plan. */
function fileManifest({ db, account, body }: Call) {
  const { manifest = {}, manifestWaste = {}, remarks = {} } = body
  const { area } = enterpriseOf(db, account.enterprise)!
  if (!account.authority || !isWithin(manifest.countrycode ?? '', area))
    refuse('只能代本辖区内的单位填领联单')
  if (!enterpriseOf(db, manifest.yenterid))
    refuse('请选择运输单位')
  if (!permits(db).some(({ enterId, licenseNo, isEnable }) => isEnable === '1' && enterId === manifest.jenterid && licenseNo === manifest.buslicense))
    refuse('请选择经营单位')
  if (!permitWastes(manifest.buslicense).some(({ wasteCode }) => wasteCode === manifestWaste.wastecode))
    refuse('经营单位的许可证不含该危险废物')
  if (!isQuantity(manifestWaste.outnum) || Number(manifestWaste.outnum) === 0)
    refuse('请输入转移量')

  const [id, lineId] = [newId(), newId()]
  const [provincecode, citycode, countrycode] = levelsOf(manifest.countrycode)
  const createDate = now()
  const paperno = provincialNumber({ id, countrycode, createDate })
  const filed: StoredManifest = {
    ...manifest,
    id,
    pkId: id,
    paperno,
    resPaperno: null,
    dataSource: '4',
    tranManifestType: '1',
    enterid: '',
    provincecode,
    citycode,
    countrycode,
    unitAddress: manifest.cunitAddress,
    createDate,
    status: '0',
    sendstatus: '0',
    remarks,
    wasteList: [{ ...manifestWaste, id: lineId, pkId: lineId, manifestId: id, paperno, outnum: String(manifestWaste.outnum), wasteChildren: [] }],
  }
  manifests(db).unshift(filed)
  reportOwnSteps(db, filed)
}

/** Filters by period and area, which the enterprises' own lists don't do. */
function list(call: Call) {
  const { startdate = '', enddate = '', areaCode = '' } = call.body
  return (page(call) as StoredManifest[]).filter(({ createDate, countrycode }) =>
    startdate <= createDate.slice(0, 10) && (!enddate || createDate.slice(0, 10) <= enddate) && isWithin(countrycode, areaCode))
}

function handOver(call: Call) {
  const { db, body } = call
  const manifest = manifestFor(steps.handOverFor, call, body.tranManifestId)
  advance(db, manifest, steps.handOverFor, { ltime: changeDateValue(body.outtime) || now() })
}

function remove(call: Call) {
  const { db, params } = call
  const index = manifests(db).findIndex(manifest => manifest.paperno === params.paperno && parties.substitute.is(call, manifest))
  if (index < 0)
    refuse('没有找到该联单')
  if (!['0', '1'].includes(manifests(db)[index].status))
    refuse('联单已出库，不能删除')
  manifests(db).splice(index, 1)
}

export const substituteRoutes: RouteGroup = (business) => {
  business.list('/tBasTranManifestHandle/manageHandle', list)
  business.post('/tBasTranManifestHandle/saveManifestHandle', fileManifest)
  business.post('/tBasTranManifestHandle/saveManageHandleOut', handOver)
  business.delete('/tBasTranManifestHandle/:paperno', remove)
}
