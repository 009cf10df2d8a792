import type { Database } from '../../db'
import type { PlanWaste } from '../plans/plans'
import { add, round, subtract, toDecimalString } from '../../../src/records/quantities'
import { enterpriseOf } from '../../people'
import { barrels } from '../../rows'
import { canAccept, storeFacilities } from '../ledgers/facilities'
import { wasteCatalogue } from '../ledgers/wastes'
import { balance, ownFacilities, plannedWastes, tonnesPerBarrel } from '../plans/plannedWastes'
import { plans } from '../plans/plans'

/** Where a part of a waste stayed or went, and how much of it. */
export interface Share {
  name: string
  method: string
  quantity: string
}

/** The quantities of each waste of an enterprise in one year, or in a part of it, in the unit of that waste. */
export function wasteYears(db: Database, enterid: string, parts = 1) {
  return wasteCatalogue.filter(waste => waste.enterid === enterid).map((waste) => {
    const inBarrels = waste.unit === barrels
    const toWasteUnit = (quantity: string | number) => toDecimalString(inBarrels ? Math.round(Number(quantity) / tonnesPerBarrel) : round(quantity, 3))
    const { lastStorageNum, disposeNum, transferNum, storageNum } = balance(db, { enterid }, waste)
    const [treated, handedOver] = [disposeNum, transferNum].map(quantity => toWasteUnit(Number(quantity) / parts))
    const [last, left] = [lastStorageNum, storageNum].map(toWasteUnit)
    return {
      waste,
      last,
      produced: toDecimalString(subtract(add(treated, handedOver, left), last)),
      treated,
      handedOver,
      left,
      treatments: ownFacilities(db, { enterid }, waste).slice(0, 1).map(({ facilityName, facilityType }): Share => ({ name: facilityName, method: facilityType, quantity: treated })),
      stores: storeFacilities(db).filter(store => store.enterid === enterid && store.type === '1' && canAccept(store, waste.wasteCode)).slice(0, 1).map(({ facilityname }): Share => ({ name: facilityname, method: 'S', quantity: left })),
      handOvers: plans(db).filter(({ enterId }) => enterId === enterid).flatMap(plan => plannedWastes(db)
        .filter(row => row.planNo === plan.planNo && row.wasteName === waste.wasteName)
        .map(row => ({
          operator: enterpriseOf(db, plan.manageEnterId)!,
          name: plan.manageUnitName,
          licenseNo: plan.manageBusilicense,
          method: row.disposalMethod,
          quantity: toDecimalString(round(Number(row.outNum) / parts, inBarrels ? 0 : 3)),
        }))),
    }
  })
}

/** What others plan to send to an operator in a year, each waste once. */
export function receivedWastes(db: Database, enterid: string) {
  const planNumbers = plans(db).filter(plan => plan.manageEnterId === enterid && plan.enterId !== enterid).map(({ planNo }) => planNo)
  const groups = new Map<string, PlanWaste & { quantity: number }>()
  for (const row of plannedWastes(db).filter(({ planNo }) => planNumbers.includes(planNo))) {
    const key = [row.wasteName, row.wasteCode, row.unit].join()
    groups.set(key, { ...row, quantity: add(groups.get(key)?.quantity, row.outNum) })
  }
  return [...groups.values()]
}
