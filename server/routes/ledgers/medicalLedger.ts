import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StoredManifest } from '../manifests/manifests'
import type { StoredMedicalEntry } from './medicalSeed'
import type { Stock } from './stock'
import dayjs from 'dayjs'
import { add } from '../../../src/records/quantities'
import { newId } from '../../db'
import { barrels, matches, ownRows, requireFields } from '../../rows'
import { manifests } from '../manifests/manifests'
import { medicalBatchNumber, medicalEntries } from './medicalSeed'
import { checkQuantity, withStock } from './stock'

/** The ledger of medical waste, with what is left of each entry. */
export const medicalLedger = (db: Database, excluded?: StoredManifest): (StoredMedicalEntry & Stock)[] => withStock(db, medicalEntries(db), excluded)

const required = {
  wastename: '请选择危险废物',
  inboundnum: '请填写入库量',
  packageType: '请选择包装类型',
  packagenum: '请填写包装数量',
  leader: '请填写负责人',
  storagelocation: '请填写贮存位置',
  sourceDepartment: '请填写来源部门',
}

function save({ db, account, body }: Call) {
  requireFields(body, required)
  checkQuantity(body.inboundnum, body.unit, '请输入正确的入库量')
  const id = newId()
  medicalEntries(db).unshift({
    ...body as StoredMedicalEntry,
    id,
    pkId: id,
    enterid: account.enterprise,
    batchnumber: medicalBatchNumber(id, dayjs()),
    ewmwb: '',
    inboundnum: String(Number(body.inboundnum)),
  })
}

const hasStock = ({ surplus }: Stock) => Number(surplus) > 0

/** A requested `surplus` of "0" means the entries that still have stock. */
function stock(call: Call) {
  return ownRows(medicalLedger, call)
    .filter(entry => matches(entry, call.body, 'wastename', 'batchnumber', 'wastecode') && (call.body.surplus !== '0' || hasStock(entry)))
    .sort((a, b) => b.intime.localeCompare(a.intime))
}

function totals(call: Call) {
  const sum = (field: 'inboundnum' | 'surplus', inBarrels: boolean) =>
    add(...stock(call).filter(({ unit }) => (unit === barrels) === inBarrels).map(entry => entry[field]))
  return {
    inNumD: sum('inboundnum', false),
    inNumT: sum('inboundnum', true),
    surNumD: sum('surplus', false),
    surNumT: sum('surplus', true),
  }
}

/** The entries of one waste that a manifest can draw on. When one of its lines is edited, the entries that this line has used up are included. */
function picks(call: Call) {
  const { wastename, wastecode, wasteid } = call.body
  const pickedIds = ownRows(manifests, call)
    .flatMap(({ wasteList }) => wasteList)
    .filter(({ pkId }) => pkId === wasteid)
    .flatMap(({ wasteChildren }) => wasteChildren.map(({ accountId }) => accountId))
  return ownRows(medicalLedger, call)
    .filter(entry => entry.wastename === wastename && entry.wastecode === wastecode && (hasStock(entry) || pickedIds.includes(entry.id)))
    // A number here, but a string in the list, as on the real servers.
    .map(entry => ({ ...entry, surplus: Number(entry.surplus) }))
}

const devices = [
  { pkId: 'YTJ01', equipmentCode: 'YF-0001', equipmentName: '一号楼医废称重一体机' },
  { pkId: 'YTJ02', equipmentCode: 'YF-0002', equipmentName: '门诊楼医废称重一体机' },
]

export const medicalRoutes: RouteGroup = (business) => {
  business.post('/basMedicalAccountInbound/save', save)
  business.list('/basMedicalAccountInbound', stock)
  business.post('/basMedicalAccountInbound/queryAccountInboundList', totals)
  business.post('/basMedicalAccountInbound/getAccountList', picks)
  business.post('/basMedicalAccountInbound/getEquipmentList', () => devices)
}
