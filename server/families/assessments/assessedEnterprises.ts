import type { Call, Family } from '../../api'
import type { Assessment } from './assessmentSeed'
import type { BasicInformation } from './basicInformation'
import { levelsOf, namesOf } from '../../../src/records/areas'
import { now } from '../../../src/records/dates'
import { refuse } from '../../api'
import { areaTree } from '../../areas'
import { accounts, enterpriseOf } from '../../people'
import { demand, holds, inSight } from '../../rows'
import { newId } from '../../world'
import { register } from '../accounts/enterpriseRegister'
import { keepFile } from '../accounts/uploads'
import { assessments } from './assessmentSeed'
import { basicInformation, informationOf } from './basicInformation'
import { fitsPush, hasOpenProblems } from './missionPushes'

const enterprisesInSight = (call: Call) => inSight(register(call.world).map(row => ({ enterid: row.qybh, row })), call).map(({ row }) => row)

/** This year's assessments, by the enterprise itself or any authority, the latest first. */
function assessmentsOf({ world }: Call, enterid: string) {
  return assessments(world)
    .filter(one => one.enterid === enterid && String(one.years) === String(world.seeded.year()))
    .sort((one, other) => other.createDate.localeCompare(one.createDate))
}

function assessorOf({ world }: Call, latest?: Assessment) {
  const creator = accounts(world).find(({ id }) => id === latest?.creatorId)
  return { pgrId: creator?.id ?? '', pgr: creator?.name ?? '', pgbm: creator?.authority ? enterpriseOf(world, creator.enterprise)!.name : '' }
}

/** 1 not assessed yet, 2 a draft, 3 submitted. */
const stateOf = (latest?: Assessment) => !latest ? 1 : latest.dataStatus === '0' ? 2 : 3

const areas = areaTree()

function list(call: Call) {
  const { sfzd, level = '', standStatus, pgzt, staFlag, checkerName } = call.body
  return enterprisesInSight(call).map((row) => {
    const done = assessmentsOf(call, row.qybh)
    const latest = done.at(0)
    return { row, done, latest, assessor: assessorOf(call, latest) }
  }).filter(({ row, done, latest, assessor }) => {
    const asked = call.account.authority ? call.body : {}
    return holds(row, asked, 'dwmc') && holds(assessor, { pgr: checkerName }, 'pgr')
      && (!sfzd || row.gllb === '0')
      && fitsPush(call, row)
      && (!level || latest?.assessmentLevel === level)
      && (!standStatus || stateOf(latest) === Number(standStatus))
      && (!pgzt || latest?.assessmentType === String(pgzt))
      && (!staFlag || done.some(one => stateOf(one) === 3))
  }).map(({ row, assessor }) => {
    const { qybh, dwmc, dwszqx, dwdz, zzjgdm, hyfl4, gllb } = row
    const [szsf, szcs, szqx] = namesOf(areas, levelsOf(dwszqx))
    const known = informationOf(call.world, qybh, call.world.seeded.year())
    return {
      enterId: qybh,
      ...{ dwmc, szsf, szcs, szqx, adress: szsf + szcs + szqx, dwdz, zzjgdm },
      homeAddress: dwszqx,
      hylb: hyfl4,
      sfzd: gllb === '0' ? '是' : '否',
      ...assessor,
      qylx: known?.qylx ?? '',
      tbzt: known ? '1' : '0',
      ifHave: hasOpenProblems(call.world, qybh) ? '0' : '1',
    }
  })
}

/** There is one record per enterprise and year; every user who can see the enterprise can save it. */
function save(call: Call) {
  const { world, body } = call
  if (!enterprisesInSight({ ...call, body: {} }).some(({ qybh }) => qybh === body.enterId))
    refuse('没有找到该企业')
  demand(body, { qylx: '企业类型不能为空！', enterLgn: '经度不能为空！', enterLat: '纬度不能为空！', utilizeHave: '请选择自建危险废物利用设施！', disposalHave: '请选择自建危险废物处置设施！' })
  if (!body.fileList?.length)
    refuse('请上传单位门口照片！')
  const { enterId, qylx, enterLgn, enterLat, utilizeHave, disposalHave, fileList } = body as BasicInformation
  const years = String(body.years || world.seeded.year())
  const told = { qylx, enterLgn, enterLat, utilizeHave, disposalHave, fileList }
  const known = basicInformation(world).find(row => row.enterId === enterId && row.years === years)
  if (known)
    return { pkId: Object.assign(known, told).pkId }
  const added = { pkId: newId(), enterId, years, createDate: now(), ...told }
  basicInformation(world).push(added)
  return { pkId: added.pkId }
}

/** The enterprises to assess, and the basic information that is filed for each every year. */
export const assessedEnterpriseFamily: Family = (business) => {
  business.list('/tBasNationalStandardized', list)
  business.post('/tStandardizedAssessmentEnterpriseController/list', ({ world, body }) => informationOf(world, body.enterId, body.years))
  business.post('/tBasNationalStandardized/saveEnterPrise', save)
  business.post('/tBasNationalStandardized/uploadStandizedFile', ({ world, body }) => keepFile(world, body.file))
}
