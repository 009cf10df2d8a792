import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { datePattern, today } from '../../../src/records/dates'
import { refuse } from '../../api'
import { fullNameOf, isWithin } from '../../areas'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches } from '../../rows'
import { plans } from '../plans/plans'
import { forAuthority } from './enterprises'
import { pageFor, successReply } from './replies'

interface Contact {
  contact: string
  phone: string
}

/** A unit that collects used batteries, with the data that it has filed. */
interface CollectionPoint extends Contact {
  enterid: string
  name: string
  area: string
  address: string
  /** Capacity of its store in tonnes. */
  capacity: string
  filed: string
  outlets: string[]
  state: 'waiting' | 'approved' | 'rejected'
  rejectReason?: string
  /** The new contact that it has applied for. */
  change?: Contact
  /** The registration code of an approved unit, and its date of issue. */
  code?: string
  issued?: string
}

type Row = [name: string, area: string, street: string, contact: string, capacity: string, outlets: string[]]

const waiting: Row[] = [
  ['东湖绿源电池收集点', '660101', '环湖东路71号', '苏青', '30', ['绿源环湖店', '绿源新村店']],
  ['东湖恒通蓄电池收集站', '660101', '物流园9号', '高恒', '60', ['恒通物流园店']],
  ['西岭安能电池收集点', '660102', '仓储路21号', '安宁', '45', ['安能北门店', '安能汽配城店']],
  ['云溪蓝天电池收集点', '660103', '人民路66号', '蓝天明', '20', ['蓝天县城店']],
  ['临海宏达电池收集站', '660201', '汽配城D区3号', '洪达', '80', ['宏达港区店', '宏达汽配城店']],
  ['北屿顺风电池收集点', '660202', '船厂路35号', '顾风', '25', ['顺风码头店']],
  ['西岭循环电池收集站', '660102', '化工园30号', '荀欢', '50', ['循环化工园店']],
]

const changing: Row[] = [
  ['东湖迅捷电池收集点', '660101', '建设路88号', '荆捷', '30', ['迅捷建设路店']],
  ['西岭明珠电池收集点', '660102', '滨河路17号', '明珠', '40', ['明珠滨河店']],
  ['云溪金桥电池收集站', '660103', '矿山路12号', '金巧', '35', ['金桥矿山店']],
  ['临海远航电池收集点', '660201', '疏港路20号', '袁航', '55', ['远航疏港店']],
  ['北屿海风电池收集点', '660202', '循环园8号', '海丰', '25', ['海风循环园店']],
]

function pointOf(db: Database, [name, area, street, contact, capacity, outlets]: Row, index: number): CollectionPoint {
  return {
    enterid: `JZ${area}${index}`,
    name,
    area,
    address: `${fullNameOf(area)}${street}`,
    contact,
    phone: `1390009${String(1000 + index)}`,
    capacity,
    outlets,
    filed: db.seededAt.subtract(index + 1, 'day').format(datePattern),
    state: 'waiting',
  }
}

/** The one collection point that also has an account in the app. */
function pointWithAccount(db: Database): CollectionPoint {
  const { id, name, area, address, contact, phone } = enterpriseOf(db, 'E5002')!
  return { enterid: id, name, area, address, contact, phone, capacity: '200', outlets: ['西岭汽配市场'], filed: db.seededAt.subtract(1, 'year').format(datePattern), state: 'waiting' }
}

const points = table((db): CollectionPoint[] => [
  ...waiting.map((row, index) => pointOf(db, row, index)),
  ...[pointWithAccount(db), ...changing.map((row, index) => pointOf(db, row, 20 + index))].map((point, index) => ({
    ...approved(point, dayjs(point.filed).add(5, 'day').format(datePattern)),
    change: { contact: ['吴敏', '施云', '方圆', '尹秋', '谈笑', '卜凡'][index], phone: `1390009${2000 + index}` },
  })),
])

function approved(point: CollectionPoint, issued: string): CollectionPoint {
  return { ...point, state: 'approved', issued, code: `ZC${issued.replaceAll('-', '')}${point.phone.slice(-4)}` }
}

const pointsInArea = ({ db, account }: Call) => points(db).filter(({ area }) => isWithin(area, enterpriseOf(db, account.enterprise)!.area))

const kinds = {
  filing: ({ state }: CollectionPoint) => state === 'waiting',
  change: ({ change }: CollectionPoint) => !!change,
}

const pendingPoints = (call: Call, kind: keyof typeof kinds) => pointsInArea(call).filter(kinds[kind])

function rowOf({ enterid, name, area, address, contact, phone, capacity, filed, change }: CollectionPoint) {
  return {
    enterid,
    gatherUnitname: name,
    szqy: fullNameOf(area),
    dwdz: address,
    lxr: contact,
    lxdh: phone,
    zcnl: capacity,
    sqsj: filed,
    bgnr: change && `联系人改为${change.contact}，联系电话改为${change.phone}`,
  }
}

function listHandler(kind: keyof typeof kinds) {
  return forAuthority((call: Call) => pageFor(call, pendingPoints(call, kind)
    .filter(({ enterid }) => !call.body.enterid || enterid === call.body.enterid)
    .map(rowOf)
    .filter(row => matches(row, call.body, 'gatherUnitname'))))
}

function detailsHandler(lines: (point: CollectionPoint, call: Call) => object[]) {
  return forAuthority((call: Call) => {
    const point = pointsInArea(call).find(({ enterid }) => enterid === call.body.enterid) ?? refuse('没有找到该收集贮存点')
    return { aaData: lines(point, call) }
  })
}

const pointToDecide = (call: Call, kind: keyof typeof kinds) => pendingPoints(call, kind).find(({ enterid }) => enterid === call.body.enterid) ?? refuse('该申请已审批')

function decideFiling(call: Call) {
  const point = pointToDecide(call, 'filing')
  Object.assign(point, Number(call.body.status) === 0 ? approved(point, today()) : { state: 'rejected', rejectReason: call.body.rejectReason })
  return successReply
}

function decideChange(call: Call) {
  const point = pointToDecide(call, 'change')
  if (Number(call.body.status) === 0)
    Object.assign(point, point.change)
  const { contact, phone } = point
  Object.assign(enterpriseOf(call.db, point.enterid) ?? {}, { contact, phone })
  delete point.change
  return successReply
}

function codesFor(call: Call) {
  return pointsInArea(call)
    .filter(({ code }) => code)
    .sort((a, b) => b.issued!.localeCompare(a.issued!))
    .map(({ enterid, name, code, issued }) => ({ id: enterid, unitname: name, registercode: code, xfsj: issued }))
}

export const legacyApprovals: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/administration/getApprovalRecordCount', forAuthority(call => pendingPoints(call, 'filing').length))
  legacy.post('/administration/getModifyApprovalRecordCount', forAuthority(call => pendingPoints(call, 'change').length))
  legacy.post('/administration/getApprovalRecordList', listHandler('filing'))
  legacy.post('/administration/getModifyApprovalRecordList', listHandler('change'))
  legacy.post('/administration/getListForGatherStorehouse', detailsHandler(({ name, address, capacity }) => [{ ckmc: `${name}暂存库`, ckdz: address, zcnl: capacity }]))
  legacy.post('/administration/getPointUnitList', detailsHandler(({ outlets }) => outlets.map(wdmc => ({ wdmc }))))
  legacy.post('/administration/getManagerTransPlanList', detailsHandler(({ enterid }, { db }) => plans(db)
    .filter(({ enterId }) => enterId === enterid)
    .map(({ planNo, manageUnitName, planBeginTime, planEndTime }) => ({ zyjhbh: planNo, jydw: manageUnitName, ksrq: planBeginTime, jsrq: planEndTime }))))
  legacy.post('/administration/updateGatherApproveStatus', forAuthority(decideFiling))
  legacy.post('/administration/updateGatherModifyApproveStatus', forAuthority(decideChange))
  legacy.post('/administration/getRegisterCodeCount', forAuthority(call => codesFor(call).length))
  legacy.post('/administration/getRegisterCodeList', forAuthority(call => pageFor(call, codesFor(call))))
}
