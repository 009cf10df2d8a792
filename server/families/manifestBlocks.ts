import type { World } from '../world'
import type { TransferPlan } from './plans'
import type { Warehouse } from './warehouses'
import { carrierRow } from './carriers'
import { cars, drivers, escorts } from './transport'

/** Producer and operator of a manifest, under the names that it has for the fields of its plan. */
export function planBlock(plan: TransferPlan) {
  return {
    planno: plan.planNo,
    resPlanNo: plan.resPlanNo,
    manageId: plan.manageId,
    enterid: plan.enterId,
    cunitname: plan.unitName,
    unitAddress: plan.unitAddress,
    cunitAddress: plan.unitAddress,
    provincecode: plan.provinceCode,
    citycode: plan.cityCode,
    countrycode: plan.countyCode,
    clinkman: plan.linkMan,
    clinkmantel: plan.linkManPhone,
    cphone: plan.linkManPhone,
    urgenttel: plan.emergencyCall,
    planStartTime: plan.planBeginTime,
    planEndTime: plan.planEndTime,
    jenterid: plan.manageEnterId,
    buslicense: plan.manageBusilicense,
    junitname: plan.manageUnitName,
    jprovincecode: plan.manageProvinceCode,
    jcitycode: plan.manageCityCode,
    jcountrycode: plan.manageCountyCode,
    munitaddress: plan.manageUnitAddress,
    jlinkman: plan.manageLinkMan,
    jlinkmantel: plan.manageLinkManPhone,
  }
}

export function carrierBlock(id: string) {
  const row = carrierRow(id)
  return {
    manageTranUnitId: id,
    yenterid: id,
    yunitname: row.tranUnitName,
    yprovincecode: row.tranProvinceCode,
    ycitycode: row.tranCityCode,
    ycountrycode: row.tranCountyCode,
    yunitAddress: row.tranUnitAddress,
    ylinkman: row.tranLinkMan,
    ylinkmantel: row.tranLinkManPhone,
    ylicense: row.transQualification,
    isConduit: '0',
    isGreen: '0',
  }
}

/** A driver of the seed with one of his unit's cars and escorts. */
export function crewBlock(world: World, driverid: string) {
  const { drivername, drivertel, enterid, platenumber } = drivers(world).find(driver => driver.driverid === driverid)!
  const { pkId, escortname, escorttel } = escorts(world).find(escort => escort.enterid === enterid)!
  const { platenumbe, owner } = cars(world).find(car => car.platenumbe === platenumber)!
  return { driverid, drivername, drivertel, escortid: pkId, escortname, escorttel, platenumbe, carOwner: owner, listing: '' }
}

export function shippedFrom(warehouse: Warehouse) {
  return {
    warehouseId: warehouse.pkId,
    warehouseName: warehouse.warehouseName,
    warehouseAddress: warehouse.warehouseAddress,
    warehouseCounty: warehouse.warehouseCounty,
    warehouseLinkman: warehouse.warehouseLinkman,
    warehouseLinkmanTel: warehouse.warehouseLinkmanTel,
  }
}

export function receivedAt(warehouse: Warehouse) {
  return {
    manageWarehouseId: warehouse.pkId,
    manageWarehouseName: warehouse.warehouseName,
    manageWarehouseAddress: warehouse.warehouseAddress,
    manageWarehouseLinkman: warehouse.warehouseLinkman,
    manageWarehouseLinkmanTel: warehouse.warehouseLinkmanTel,
  }
}
