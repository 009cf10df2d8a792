import type { Database } from '../../db'
import type { LedgerRow } from './enterpriseLedgers'
import { dateTimePattern } from '../../../src/records/dates'
import { newId, table } from '../../db'
import { enterpriseOf } from '../../people'
import { manifests } from '../manifests/manifests'
import { isOperator, permitOf } from '../plans/permits'
import { ledger } from './ledger'

/** What operators received with manifests. */
function receptions(db: Database): LedgerRow[] {
  return manifests(db).filter(({ status }) => ['5', '6'].includes(status)).flatMap(({ jenterid, junitname, cunitname, buslicense, paperno, jtime, wasteList }) => wasteList
    .filter(({ receptionopinion }) => receptionopinion === '0')
    .map(line => ({
      id: line.pkId,
      enterid: jenterid,
      enterName: junitname,
      sourcename: cunitname,
      licenseNo: buslicense,
      paperno,
      intime: line.receptiontime || jtime,
      wastename: line.wastename,
      wastecode: line.wastecode,
      wastetype: String(line.wastetype),
      unit: String(line.unit),
      receivednum: line.receptionmass,
      batchnumber: `JS${line.pkId}`,
      disposal: line.disposaltype,
      sysSource: '1',
    })))
}

function collection(db: Database, enterid: string, stype: string, sourcename: string, waste: [name: string, code: string], receivednum: string, daysAgo: number): LedgerRow {
  const id = newId()
  return {
    id,
    enterid,
    enterName: enterpriseOf(db, enterid)!.name,
    stype,
    sourcename,
    licenseNo: permitOf(db, enterid)!.licenseNo,
    intime: db.seededAt.subtract(daysAgo, 'day').format(dateTimePattern),
    wastename: waste[0],
    wastecode: waste[1],
    wastetype: `HW${waste[1].slice(-2)}`,
    receivednum,
    batchnumber: `SJ${id}`,
    disposal: 'D10',
    sysSource: '2',
  }
}

/** What operators collected without a manifest: from small shops, without a known owner, or after an accident. */
const collections = table(db => [
  collection(db, 'E2001', '1', '临海车友电池回收网点', ['废铅蓄电池', '900-052-31'], '0.36', 0),
  collection(db, 'E2001', '2', '临海区生态环境分局', ['废油漆桶', '900-041-49'], '0.14', 12),
  collection(db, 'E2001', '3', '乙港市生态环境局', ['泄漏废酸', '900-349-34'], '2.3', 47),
  collection(db, 'E2002', '1', '城南汽修一条街', ['废机油', '900-214-08'], '0.52', 4),
])

/** The waste that operators produce themselves, from their storage ledger. */
function ownWaste(db: Database): LedgerRow[] {
  return ledger(db).filter(({ enterid }) => isOperator(db, enterid)).map(row => ({
    ...row,
    receivednum: row.inboundnum,
    status: String(Number(row.status) - 1),
    sysSource: '3',
  }))
}

interface Treatment {
  receivedId: string
  outtime: string
  quantity: string
}

/** In the seed, waste that was received more than a week ago has been treated, some of it only half; newer waste is still in stock. */
export const treatments = table((db): Treatment[] => [...receptions(db), ...collections(db)]
  .filter(({ intime }) => db.seededAt.diff(String(intime), 'day') > 7)
  .map(({ id, intime, receivednum }, index) => ({
    receivedId: String(id),
    outtime: db.seededAt.subtract(db.seededAt.diff(String(intime), 'day') - 5, 'day').format(dateTimePattern),
    quantity: index % 5 ? String(receivednum) : String(Number(receivednum) / 2),
  })))

/** The inbound ledger of operators. Status "0" is not treated yet, "1" partly, "2" completely. */
export function inbounds(db: Database): LedgerRow[] {
  const received = [...receptions(db), ...collections(db)].map((row) => {
    const treated = treatments(db).find(({ receivedId }) => receivedId === row.id)
    return { ...row, status: !treated ? '0' : treated.quantity === String(row.receivednum) ? '2' : '1' }
  })
  return [...received, ...ownWaste(db)]
}
