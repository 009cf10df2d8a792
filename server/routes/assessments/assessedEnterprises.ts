import type { Call, RouteGroup } from '../../api'
import type { Assessment } from './assessmentSeed'
import type { BasicInformation } from './basicInformation'
import dayjs from 'dayjs'
import { levelsOf, namesOf } from '../../../src/records/areas'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { areaTree } from '../../areas'
import { newId } from '../../db'
import { accounts, enterpriseOf } from '../../people'
import { matches, requireFields, visibleRows } from '../../rows'
import { enterpriseRegister } from '../accounts/enterpriseRegister'
import { saveFile } from '../accounts/uploads'
import { assessments } from './assessmentSeed'
import { basicInformation, informationOf } from './basicInformation'
import { hasOpenProblems, matchesPushFilters } from './missionPushes'

const visibleEnterprises = (call: Call) => visibleRows(enterpriseRegister(call.db).map(row => ({ enterid: row.qybh, row })), call).map(({ row }) => row)

/** This year's assessments, by the enterprise itself or any authority, the latest first. */
function assessmentsOf({ db }: Call, enterid: string) {
  return assessments(db)
    .filter(one => one.enterid === enterid && String(one.years) === String(dayjs().year()))
    .sort((one, other) => other.createDate.localeCompare(one.createDate))
}

function assessorOf({ db }: Call, latest?: Assessment) {
  const creator = accounts(db).find(({ id }) => id === latest?.creatorId)
  return { pgrId: creator?.id ?? '', pgr: creator?.name ?? '', pgbm: creator?.authority ? enterpriseOf(db, creator.enterprise)!.name : '' }
}

/** 1 not assessed yet, 2 a draft, 3 submitted. */
const stateOf = (latest?: Assessment) => !latest ? 1 : latest.dataStatus === '0' ? 2 : 3

const areas = areaTree()

function list(call: Call) {
  const { sfzd, level = '', standStatus, pgzt, staFlag, checkerName } = call.body
  return visibleEnterprises(call).map((row) => {
    const done = assessmentsOf(call, row.qybh)
    const latest = done.at(0)
    return { row, done, latest, assessor: assessorOf(call, latest) }
  }).filter(({ row, done, latest, assessor }) => {
    const filters = call.account.authority ? call.body : {}
    return matches(row, filters, 'dwmc') && matches(assessor, { pgr: checkerName }, 'pgr')
      && (!sfzd || row.gllb === '0')
      && matchesPushFilters(call, row)
      && (!level || latest?.assessmentLevel === level)
      && (!standStatus || stateOf(latest) === Number(standStatus))
      && (!pgzt || latest?.assessmentType === String(pgzt))
      && (!staFlag || done.some(one => stateOf(one) === 3))
  }).map(({ row, assessor }) => {
    const { qybh, dwmc, dwszqx, dwdz, zzjgdm, hyfl4, gllb } = row
    const [szsf, szcs, szqx] = namesOf(areas, levelsOf(dwszqx))
    const information = informationOf(call.db, qybh, dayjs().year())
    return {
      enterId: qybh,
      ...{ dwmc, szsf, szcs, szqx, adress: szsf + szcs + szqx, dwdz, zzjgdm },
      homeAddress: dwszqx,
      hylb: hyfl4,
      sfzd: gllb === '0' ? '是' : '否',
      ...assessor,
      qylx: information?.qylx ?? '',
      tbzt: information ? '1' : '0',
      ifHave: hasOpenProblems(call.db, qybh) ? '0' : '1',
    }
  })
}

/** There is one record per enterprise and year; every user who can see the enterprise can save it. */
function save(call: Call) {
  const { db, body } = call
  if (!visibleEnterprises({ ...call, body: {} }).some(({ qybh }) => qybh === body.enterId))
    refuse('没有找到该企业')
  requireFields(body, { qylx: '企业类型不能为空！', enterLgn: '经度不能为空！', enterLat: '纬度不能为空！', utilizeHave: '请选择自建危险废物利用设施！', disposalHave: '请选择自建危险废物处置设施！' })
  if (!body.fileList?.length)
    refuse('请上传单位门口照片！')
  const { enterId, qylx, enterLgn, enterLat, utilizeHave, disposalHave, fileList } = body as BasicInformation
  const years = String(body.years || dayjs().year())
  const formData = { qylx, enterLgn, enterLat, utilizeHave, disposalHave, fileList }
  const existing = basicInformation(db).find(row => row.enterId === enterId && row.years === years)
  if (existing)
    return { pkId: Object.assign(existing, formData).pkId }
  const added = { pkId: newId(), enterId, years, createDate: now(), ...formData }
  basicInformation(db).push(added)
  return { pkId: added.pkId }
}

/** The enterprises to assess, and the basic information that is filed for each every year. */
export const assessedEnterpriseRoutes: RouteGroup = (business) => {
  business.list('/tBasNationalStandardized', list)
  business.post('/tStandardizedAssessmentEnterpriseController/list', ({ db, body }) => informationOf(db, body.enterId, body.years))
  business.post('/tBasNationalStandardized/saveEnterPrise', save)
  business.post('/tBasNationalStandardized/uploadStandizedFile', ({ db, body }) => saveFile(db, body.file))
}
