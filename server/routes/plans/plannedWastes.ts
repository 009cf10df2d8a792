import type { Call } from '../../api'
import type { Database } from '../../db'
import type { StoredPlan } from './managementPlans'
import type { PlanWaste } from './plans'
import { add, multiply, round, subtract } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { codeTables, wasteTypes } from '../../codeTables'
import { enterpriseOf } from '../../people'
import { barrels } from '../../rows'
import { canAccept, productionFacilities, selfDisposalFacilities, storeFacilities } from '../ledgers/facilities'
import { idOfWaste, wasteCatalogue } from '../ledgers/wastes'
import { crossProvinceWastes, plans, planWastes } from './plans'

type Waste = typeof wasteCatalogue[number]

type Owner = Pick<StoredPlan, 'enterid'>

const wastesOf = (plan: StoredPlan) => wasteCatalogue.filter(({ enterid }) => enterid === plan.enterid)
const wasteIdIn = ({ years }: StoredPlan, waste: Waste) => idOfWaste(waste, Number(years))

export const plannedWastes = (db: Database): PlanWaste[] => [...planWastes(db), ...crossProvinceWastes(db)]

/** The assumed weight of a barrel. */
export const tonnesPerBarrel = 0.02
const inTonnes = (quantity: string, unit: unknown) => unit === barrels ? round(multiply(quantity, tonnesPerBarrel), 3) : quantity

/** The planned quantities of a waste in tonnes. The production is calculated so that they balance. */
export function balance(db: Database, plan: Owner, waste: Waste) {
  const numbers = plans(db).filter(({ enterId }) => enterId === plan.enterid).map(({ planNo }) => planNo)
  const handedOver = plannedWastes(db).filter(row => numbers.includes(row.planNo) && row.wasteName === waste.wasteName)
  const transferNum = add(...handedOver.map(({ outNum, unit }) => inTonnes(outNum, unit)))
  const disposeNum = ownFacilities(db, plan, waste).length ? '6.5' : '0'
  const [lastStorageNum, storageNum] = ['0.8', '1.2']
  const productionNum = subtract(add(transferNum, disposeNum, storageNum), lastStorageNum)
  return { lastStorageNum, productionNum, disposeNum, transferNum, storageNum }
}

export function ownFacilities(db: Database, plan: Owner, waste?: Waste) {
  return selfDisposalFacilities(db)
    .filter(facility => facility.enterid === plan.enterid && canAccept(facility, waste?.wasteCode))
}

export function summaryOf(plan: StoredPlan, { db }: Call) {
  return wastesOf(plan).map((waste, index) => {
    const figures = balance(db, plan, waste)
    return {
      wasteName: waste.wasteName,
      wasteCode: waste.wasteCode,
      ...figures,
      ...plan.isFaulty && !index && { storageNum: add(figures.storageNum, '2') },
    }
  })
}

export function wasteLines(plan: StoredPlan, { db }: Call) {
  return wastesOf(plan).map((waste) => {
    const { productionNum } = balance(db, plan, waste)
    const planned = waste.unit === barrels ? String(Math.round(productionNum / tonnesPerBarrel)) : productionNum
    return {
      ...waste,
      waste: wasteTypes[waste.wasteType],
      pkIdOld: wasteIdIn(plan, waste),
      wasteThisNum: planned,
      wasteLastNum: planned,
      productionProcess: waste.situation,
      remarks: '',
    }
  })
}

export function wasteDetail(plan: StoredPlan, { db, body }: Call) {
  const waste = wastesOf(plan).find(row => wasteIdIn(plan, row) === body.pkIdOld) ?? refuse('没有找到该危险废物')
  const { lastStorageNum, productionNum, disposeNum, storageNum } = balance(db, plan, waste)
  const suitableFacilities = <T extends { enterid: string, wasteCodes?: string[] }>(rows: T[]) => rows.filter(row => row.enterid === plan.enterid && canAccept(row, waste.wasteCode))
  const [source] = suitableFacilities(productionFacilities(db))
  const [store] = suitableFacilities(storeFacilities(db)).filter(({ type }) => type === '1')
  return {
    ...waste,
    waste: wasteTypes[waste.wasteType],
    physical: codeTables.physical[waste.physical],
    wasteLastStorage: lastStorageNum,
    equipmentList: source ? [{ manageEquipmentId: source.id, productLinkName: '生产及设备维护', productNumT: productionNum, productNumU: '0' }] : [],
    storageList: store ? [{ facilityName: store.facilityname, facilityNo: store.facilityNo, facilityType: store.storagetype, storagePackage: '桶装', storageCapacity: storageNum, facilityNum: '0' }] : [],
    selfList: ownFacilities(db, plan, waste).slice(0, 1).map(({ facilityName, facilityNo, facilityType }) =>
      ({ facilityName, facilityNo, facilityType, designAbility: disposeNum, equipmentNum: '0' })),
  }
}

export function ownFacilityDetail(plan: StoredPlan, { db, body }: Call) {
  const { id, facilityName, facilityType, facilityAbility } = ownFacilities(db, plan).find(row => row.id === body.pkIdOld) ?? refuse('没有找到该设施')
  const treatedWastes = wastesOf(plan).filter(waste => ownFacilities(db, plan, waste).some(row => row.id === id))
  return {
    facilityName,
    facilityType,
    totalInvest: '180',
    facilityAddress: enterpriseOf(db, plan.enterid)!.address,
    designAbility: facilityAbility,
    designYears: '15',
    operationTime: '2019-05-20 00:00:00',
    operationCost: '240000',
    equipmentNum: `${facilityName}1套`,
    wasteEffect: '处理后满足回用要求',
    isMonitor: '1',
    isStandard: '1',
    preventMeasure: '作业区防渗并设围堰，配备吸附材料和应急泵',
    selfTechnology: { technologyExplain: '废物经泵送入装置，处理后的产物检验合格后回用，残渣入库贮存' },
    selfWasteList: treatedWastes.map((waste) => {
      const { disposeNum } = balance(db, plan, waste)
      return { wasteName: waste.wasteName, planThisNum: disposeNum, planLastNum: disposeNum, unit: '3' }
    }),
  }
}
