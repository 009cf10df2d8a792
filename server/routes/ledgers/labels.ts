import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredManifest } from '../manifests/manifests'
import { multiply } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { codeTables } from '../../codeTables'
import { enterpriseOf } from '../../people'
import { barrels } from '../../rows'
import { acceptedWastes, manifests } from '../manifests/manifests'
import { clearings } from './clearings'
import { selfClearings } from './clearingSeed'
import { selfDisposalFacilities, storeFacilities, wastesOf } from './facilities'
import { ledger } from './ledger'
import { labelOf, outbounds } from './ledgerSeed'
import { wastes } from './wastes'

const facilityLabelOf = (facilityId: string) => `SSEWM${facilityId}`

/** The contents of some waste and facility labels, to scan from the start page. */
export const scanCodes = [
  { title: '废物标签：甲城精密机械，废矿物油', text: JSON.stringify({ ewmwb: labelOf('10001') }) },
  { title: '废物标签：甲城精密机械，废切削液（部分已自行处置）', text: JSON.stringify({ ewmwb: labelOf('10007') }) },
  { title: '废物标签：甲城精密机械，废酸洗液（已转移）', text: JSON.stringify({ ewmwb: labelOf('10009') }) },
  { title: '废物标签：甲城精密机械，废活性炭（立产立清）', text: JSON.stringify({ ewmwb: labelOf('12001') }) },
  { title: '废物标签：甲城电镀中心，电镀污泥', text: JSON.stringify({ ewmwb: labelOf('10018') }) },
  { title: '设施标签：甲城精密机械，废油离心再生装置', text: JSON.stringify({ ssewmwb: facilityLabelOf('ZL1001') }) },
  { title: '设施标签：乙港环保处置，1号贮存库', text: JSON.stringify({ ssewmwb: facilityLabelOf('TS2001') }) },
]

const precautions: Record<string, string> = {
  C: '避免接触皮肤和眼睛',
  In: '佩戴防护用品，避免刺伤',
  R: '避免撞击和受潮',
  T: '佩戴手套和口罩，避免吸入',
  I: '远离火种和热源',
}

/** Labels only show tonnes; an empty barrel counts as 20 kg. */
export const weightOf = (quantity: string | number, { unit }: { unit?: unknown }) => String(unit === barrels ? multiply(quantity, 0.02) : quantity)

function contactOf(db: Database, enterpriseId: string) {
  const { name, contact, phone } = enterpriseOf(db, enterpriseId)!
  return { enterName: name, linkman: contact, linkmanTel: phone }
}

/** The entry to which a scanned label belongs. Waste that is cleared as it arises has a label too, but no storage. */
export function labelledEntry({ db, body }: Call) {
  const cleared = clearings(db).map(record => ({ ...record, createtime: record.intime, storage: '' }))
  return [...ledger(db), ...cleared].find(({ ewmwb }) => ewmwb && ewmwb === body.ewmwb)
}

export function wasteLabel(call: Call) {
  const entry = labelledEntry(call) ?? refuse('没有找到该废物标签')
  const { wastename, wastecode, wastetype, physical, dangerouschar, hazardousName, szsbm, intime, inboundnum, status } = entry
  const waste = wastes(call.db).find(row => row.enterid === entry.enterid && row.wasteName === wastename)
  return {
    wastename,
    wastecode,
    wastetype,
    physical,
    dangerouschar,
    hazardousName,
    situation: waste?.situation ?? '',
    safetyMeasure: (dangerouschar ?? '').split(',').map(char => precautions[char]).filter(Boolean).join('；'),
    szsbm,
    intime,
    inboundnum: weightOf(inboundnum, entry),
    status,
    remark: '',
    ...contactOf(call.db, entry.enterid),
    enterId: entry.enterid,
    dataId: entry.id,
  }
}

/** What happened to the labelled waste, from its storage to the operator. */
function actionsOfWaste(call: Call) {
  const entry = labelledEntry(call)
  if (!entry)
    return []
  const { id, enterName } = entry
  return [
    { actionTime: entry.intime, enterName, actionType: entry.storage ? '贮存入库' : '产生', actionNum: weightOf(entry.inboundnum, entry), remark: entry.storage },
    ...selfClearings(call.db).filter(({ produceIds }) => produceIds.includes(id)).map(({ outEndTime }) => ({ actionTime: outEndTime, enterName, actionType: '自行利用处置', actionNum: weightOf(entry.inboundnum, entry), remark: '' })),
    ...outbounds(call.db).flatMap(({ outtime, wasteResult }) => wasteResult
      .filter(row => row.id === id)
      .map(({ outNum }) => ({ actionTime: outtime, enterName, actionType: '自行利用处置', actionNum: weightOf(outNum, entry), remark: '' }))),
    ...manifests(call.db).flatMap(manifest => transferOf(manifest, entry)),
  ].sort((a, b) => a.actionTime.localeCompare(b.actionTime))
}

/** The hand-over and the reception of what a manifest took from an entry; nothing if the manifest was cancelled. */
function transferOf({ status, ltime, jtime, cunitname, junitname, paperno, wasteList }: StoredManifest, entry: { id: string, unit?: string }) {
  const steps = [
    { actionTime: ltime, enterName: cunitname, actionType: '转移出库' },
    { actionTime: jtime, enterName: junitname, actionType: '接受办结' },
  ]
  const picks = acceptedWastes(wasteList).flatMap(({ wasteChildren }) => wasteChildren).filter(({ accountId }) => accountId === entry.id)
  return status === '7'
    ? []
    : picks.flatMap(({ outNumber }) => steps.flatMap(({ actionTime, ...step }) =>
        actionTime ? { ...step, actionTime, actionNum: weightOf(outNumber, entry), remark: `联单${paperno}` } : []))
}

/** Both kinds of facilities that carry a label, with the method of each. */
function labelledFacilities(db: Database) {
  return [
    ...selfDisposalFacilities(db).map(row => ({ ...row, method: row.facilityType })),
    ...storeFacilities(db).map(row => ({ ...row, facilityName: row.facilityname, method: row.disposalmethod })),
  ]
}

export function facilityLabel({ db, body }: Call) {
  const facility = labelledFacilities(db).find(({ id }) => facilityLabelOf(id) === body.ssewmwb) ?? refuse('没有找到该设施标签')
  const kinds: Record<string, string> = { R: '1', D: '2' }
  return {
    dataId: facility.id,
    facilityName: facility.facilityName,
    facilityCode: facility.facilityNo,
    facilityMethod: codeTables.czlyfs[facility.method],
    facilityAbility: facility.facilityAbility,
    facilityType: kinds[facility.method[0]] ?? '3',
    ...contactOf(db, facility.enterid),
  }
}

export const labelRoutes: RouteGroup = (business) => {
  business.post('/tBasAccountQrcode/getWasteQrInfo', wasteLabel)
  business.post('/tBasAccountQrcodeAction/list', actionsOfWaste)
  business.post('/tBasFacilityQrcode/getFacilityQrInfo', facilityLabel)
  business.post('/tManageSelfmeasures/getManageSelfMeasuresWasteList', (call) => {
    const facility = labelledFacilities(call.db).find(({ id }) => id === call.body.id) ?? refuse('没有找到该设施')
    return wastesOf(call.db, facility).map(({ wasteName, wasteCode }) => ({ wasteName, wasteCode }))
  })
}
