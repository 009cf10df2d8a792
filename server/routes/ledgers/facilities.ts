import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { refuse } from '../../api'
import { table } from '../../db'
import { matches, ownRows } from '../../rows'
import { wasteCatalogue, wastes } from './wastes'

export interface Facility {
  id: string
  enterid: string
  facilityNo: string
  /** The codes of the wastes that it produces, keeps or treats; if missing, any. */
  wasteCodes?: string[]
}

export interface ProductionFacility extends Facility {
  facilityName: string
}

/** A facility in which an enterprise utilises or disposes of its own waste. */
interface SelfDisposalFacility extends Facility {
  facilityName: string
  /** Its method, a code of the table `czlyfs`. */
  facilityType: string
  /** Tonnes a year. */
  facilityAbility: string
}

/** A storage facility, or one in which an operator treats waste. */
export interface StoreFacility extends Facility {
  facilityname: string
  storagetype: string
  /** "1" storage, "2" utilisation or disposal; requests filter by `type` or by `stype`. */
  type: string
  stype: string
  /** "1": in use. */
  status: string
  disposalmethod: string
  facilityAbility: string
  places: string[]
}

/** Adds the usual facility for each enterprise that has none in the list. */
function withDefaults<T extends Facility>(listed: T[], createDefault: (enterid: string) => T): T[] {
  const others = new Set(wasteCatalogue.map(({ enterid }) => enterid).filter(id => !listed.some(({ enterid }) => enterid === id)))
  return [...listed, ...[...others].map(createDefault)]
}

export const productionFacilities = table((): ProductionFacility[] => withDefaults([
  { id: 'MF1001', enterid: 'E1001', facilityNo: 'MF0001', facilityName: '数控加工中心', wasteCodes: ['900-006-09', '900-249-08', '900-041-49'] },
  { id: 'MF1002', enterid: 'E1001', facilityNo: 'MF0002', facilityName: '液压冲压生产线（二车间东侧）', wasteCodes: ['900-249-08', '900-218-08'] },
  { id: 'MF1003', enterid: 'E1001', facilityNo: 'MF0003', facilityName: '喷漆房', wasteCodes: ['900-039-49', '900-041-49'] },
  { id: 'MF1004', enterid: 'E1001', facilityNo: 'MF0004', facilityName: '酸洗槽', wasteCodes: ['336-064-17'] },
  { id: 'MF1101', enterid: 'E1002', facilityNo: 'MF0001', facilityName: '镀镍生产线' },
  { id: 'MF1102', enterid: 'E1002', facilityNo: 'MF0002', facilityName: '镀铬生产线' },
  { id: 'MF2001', enterid: 'E2001', facilityNo: 'MF0001', facilityName: '回转窑焚烧系统' },
  { id: 'MF2101', enterid: 'E2002', facilityNo: 'MF0001', facilityName: '铅膏熔炼炉' },
  { id: 'MF5001', enterid: 'E5002', facilityNo: 'MF0001', facilityName: '电池集中转运库' },
  { id: 'MF6001', enterid: 'E6001', facilityNo: 'MF0001', facilityName: '异地仓库收货区' },
], enterid => ({ id: `MF${enterid}`, enterid, facilityNo: 'MF0001', facilityName: '1号生产线' })))

export const selfDisposalFacilities = table((): SelfDisposalFacility[] => [
  { id: 'ZL1001', enterid: 'E1001', facilityNo: 'ZL0001', facilityName: '废油离心再生装置', facilityType: 'R9', facilityAbility: '120', wasteCodes: ['900-249-08', '900-218-08', '900-006-09'] },
  { id: 'ZL1002', enterid: 'E1001', facilityNo: 'ZL0002', facilityName: '废酸中和处理站', facilityType: 'D9', facilityAbility: '300', wasteCodes: ['336-064-17'] },
  { id: 'ZL1101', enterid: 'E1002', facilityNo: 'ZL0001', facilityName: '电镀废液金属回收装置', facilityType: 'R4', facilityAbility: '80' },
  { id: 'ZL2001', enterid: 'E2001', facilityNo: 'ZL0001', facilityName: '飞灰固化车间', facilityType: 'D9', facilityAbility: '2000' },
  { id: 'ZL2101', enterid: 'E2002', facilityNo: 'ZL0001', facilityName: '铅渣回炉装置', facilityType: 'R4', facilityAbility: '1500' },
])

export const storeFacilities = table((): StoreFacility[] => withDefaults([
  store('E1001', 'TS1001', '危险废物贮存库', ['A01', 'A02', 'B01']),
  store('E1001', 'TS1002', '废油储罐', ['1号罐', '2号罐'], { storagetype: '贮存罐区', wasteCodes: ['900-249-08', '900-006-09', '336-064-17'] }),
  store('E1001', 'TS1003', '二车间危险废物临时贮存点（喷漆房西侧雨棚下）', ['北侧', '南侧'], { storagetype: '贮存点', wasteCodes: ['900-041-49', '900-039-49'] }),
  store('E1002', 'TS1101', '污泥贮存库', ['一区', '二区']),
  store('E1002', 'TS1102', '废液罐区', ['V101', 'V102'], { storagetype: '贮存罐区', wasteCodes: ['336-069-17', '900-249-08'] }),
  store('E2001', 'TS2001', '1号贮存库', ['A区', 'B区', 'C区']),
  store('E2001', 'TS2002', '2号贮存库（液态废物）', ['D区', 'E区'], { wasteCodes: ['900-249-08', '900-006-09', '336-064-17', '336-069-17'] }),
  treatment('E2001', 'TT2001', '回转窑焚烧系统', 'D10', '30000'),
  treatment('E2001', 'TT2002', '物化处理车间', 'D9', '12000'),
  treatment('E2001', 'TT2003', '废矿物油再生装置', 'R9', '8000'),
  store('E2002', 'TS2101', '含铅废物贮存库', ['1区', '2区']),
  treatment('E2002', 'TT2101', '再生铅熔炼系统', 'R4', '60000'),
  treatment('E2002', 'TT2102', '废油再提炼装置', 'R9', '5000'),
  store('E4001', 'TS4001', '医疗废物暂存间', ['冷藏柜', '周转箱区']),
  store('E4002', 'TS4101', '医疗废物中转库', ['1号冷库', '2号冷库']),
  store('E5002', 'TS5001', '电池集中转运库', ['完整电池区', '破损电池区']),
  store('E6001', 'TS6001', '异地仓库1号库', ['1排', '2排', '3排']),
], enterid => store(enterid, `TS${enterid}`, '危险废物贮存库', ['A区', 'B区'])))

function store(enterid: string, id: string, facilityname: string, places: string[], overrides: Partial<StoreFacility> = {}): StoreFacility {
  return {
    id,
    enterid,
    facilityNo: id,
    facilityname,
    storagetype: '贮存库',
    type: '1',
    stype: '1',
    status: '1',
    disposalmethod: 'S',
    facilityAbility: '200',
    places,
    ...overrides,
  }
}

function treatment(enterid: string, id: string, facilityname: string, disposalmethod: string, facilityAbility: string) {
  return store(enterid, id, facilityname, ['进料区'], { type: '2', stype: '2', storagetype: '利用处置设施', disposalmethod, facilityAbility })
}

export const canAccept = ({ wasteCodes }: Pick<Facility, 'wasteCodes'>, code?: string) => !code || !wasteCodes || wasteCodes.includes(code)

function ownStores(call: Call) {
  return ownRows(storeFacilities, call)
    .filter(row => matches(row, call.body, 'type', 'stype', 'status') && canAccept(row, call.body.wasteCode))
}

/** The wastes that a facility produces, keeps or treats, of the newest year. */
export function wastesOf(db: Database, facility: Facility) {
  const [newest] = wastes(db)
  return wastes(db).filter(row => row.enterid === facility.enterid && row.years === newest.years && canAccept(facility, row.wasteCode))
}

export const facilityRoutes: RouteGroup = (business) => {
  business.post('/tManageProduction/getFacilityInfo', (call) => {
    const waste = ownRows(wastes, call).find(({ id }) => id === call.body.wasteId) ?? refuse('没有找到该危险废物')
    return ownRows(productionFacilities, call).filter(row => canAccept(row, waste.wasteCode))
  })
  business.list('/commonwin/pageManageSelfmeasure', call => ownRows(selfDisposalFacilities, call))

  business.list('/tBussStorefacility', ownStores)
  business.post('/tBussStorefacility/list', ownStores)
  business.get('/tBussStorefacility/s/enterid', ownStores)
  business.post('/tBussStorefacility/queryStoreLocationList', (call) => {
    const facility = ownRows(storeFacilities, call).find(({ id }) => id === call.body.facilityId) ?? refuse('没有找到该贮存设施')
    return facility.places.map(name => ({ name }))
  })
}
