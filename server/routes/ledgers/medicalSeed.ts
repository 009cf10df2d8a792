import type { MedicalEntry } from '../../../src/records/medicalEntry'
import type { Database } from '../../db'
import { dateTimePattern } from '../../../src/records/dates'
import { table } from '../../db'
import { enterpriseOf } from '../../people'
import { storeFacilities } from './facilities'
import { wasteCatalogue } from './wastes'

export interface StoredMedicalEntry extends Omit<MedicalEntry, 'surplus'> {
  id: string
  enterid: string
  ewmwb: string
}

interface SeedRow {
  enterid: string
  wastename: string
  inboundnum: string
  daysAgo: number
  department: string
  /** The quantities that manifests have taken. */
  takenQuantities?: string[]
}

const seedRows: SeedRow[] = [
  { enterid: 'E4001', wastename: '感染性废物', inboundnum: '0.052', daysAgo: 0, department: '手术室' },
  { enterid: 'E4001', wastename: '损伤性废物', inboundnum: '0.018', daysAgo: 0, department: '检验科', takenQuantities: ['0.012'] },
  { enterid: 'E4001', wastename: '感染性废物', inboundnum: '0.12', daysAgo: 1, department: '急诊科', takenQuantities: ['0.086'] },
  { enterid: 'E4001', wastename: '感染性废物', inboundnum: '0.094', daysAgo: 2, department: '住院部', takenQuantities: ['0.094'] },
  { enterid: 'E4001', wastename: '药物性废物', inboundnum: '0.0065', daysAgo: 6, department: '药剂科', takenQuantities: ['0.0045'] },
  { enterid: 'E4002', wastename: '感染性废物', inboundnum: '0.31', daysAgo: 0, department: '东湖社区卫生服务站' },
  { enterid: 'E4002', wastename: '损伤性废物', inboundnum: '0.045', daysAgo: 1, department: '环湖口腔门诊部' },
]

export const medicalEntries = table((db): StoredMedicalEntry[] => seedRows.map(({ enterid, wastename, inboundnum, daysAgo, department }, index) => {
  const { wasteCode, wasteType, waste, physical, dangerousChar, unit } = wasteCatalogue.find(row => row.enterid === enterid && row.wasteName === wastename)!
  const { facilityname, storagetype, places } = storeFacilities(db).find(row => row.enterid === enterid)!
  const time = db.seededAt.subtract(daysAgo, 'day').subtract(3, 'hour')
  const id = String(13001 + index)
  return {
    id,
    pkId: id,
    enterid,
    batchnumber: medicalBatchNumber(id, time),
    ewmwb: '',
    wastename,
    wastecode: wasteCode,
    wastetype: wasteType,
    waste,
    physical,
    dangerouschar: dangerousChar,
    unit,
    intime: time.format(dateTimePattern),
    productTime: time.subtract(1, 'hour').format(dateTimePattern),
    inboundnum,
    yield: inboundnum,
    storage: facilityname,
    storageType: storagetype,
    storagelocation: places[index % places.length],
    sourceDepartment: department,
    leader: enterpriseOf(db, enterid)!.contact,
    packageType: '3',
    packagenum: String(1 + index % 4),
    wasteFrom: '1',
    sourceData: 'APP',
  }
}))

export const medicalBatchNumber = (id: string, day: Database['seededAt']) => `YF${day.format('YYYYMMDD')}${id}`

/** The entry from which the manifest with this quantity takes its waste. */
export function medicalEntryFor(db: Database, enterid: string, wastename: string, quantity: string) {
  return medicalEntries(db).find((_, index) => {
    const row = seedRows[index]
    return row.enterid === enterid && row.wastename === wastename && row.takenQuantities?.includes(quantity)
  })
}
