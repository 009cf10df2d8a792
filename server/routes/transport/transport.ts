import type { RegisteredDriver, RegisteredEscort } from '../../../src/records/dispatch'
import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { refuse } from '../../api'
import { newId, table } from '../../db'
import { enterpriseOf } from '../../people'
import { matches, ownRows } from '../../rows'
import { saveFile } from '../accounts/uploads'

/** A registered driver with all fields that the server stores. */
export interface Driver extends RegisteredDriver {
  enterid: string
  /** Plate and escort of the driver's last transport. */
  platenumber: string
  escortid: string
  licenseNumber: string
  /** File ids of the licence's front and back, joined by ",". */
  upfileId: string
  dangerLicenseNumber: string
  dangerLicenseStart: string | null
  dangerLicenseEnd: string | null
  goodsLicenseStart: string | null
  goodsLicenseEnd: string | null
  /** "0" ordinary goods, "1" dangerous goods, else both. */
  goodsTran: string
}

export interface Escort extends RegisteredEscort {
  enterid: string
  status: string
}

export interface Trailer {
  id: string
  enterid: string
  carno: string
  platenumbe: string
  owner: string
  /** "1" ordinary goods, "2" hazardous waste, "3" medical waste. */
  transportCarType: '1' | '2' | '3'
  /** Rated load in kg; a tractor unit carries nothing itself. */
  capacity: number
  /** Licence for dangerous goods; a vehicle without one may only carry wastes that are exempt. */
  tranlicense: string
  validdate: string
}

export interface Car extends Trailer {
  /** Towing mass in kg. */
  backCapacity: number
  /** "1": has a positioning device. */
  gpsSign: '0' | '1'
}

const carrier = 'E3001'
const carrierName = '丙运危险品运输有限公司'
const depotName = '丙运危险品运输有限公司东湖区物流园第二分公司危险废物专用运输车队'

function driver(driverid: string, drivername: string, drivertel: string, more: Partial<Driver> = {}): Driver {
  return {
    pkId: `B${driverid}`,
    driverid,
    enterid: carrier,
    drivername,
    drivertel,
    driverno: driverid.slice(-4),
    driverfirsttime: '2021-06-01 00:00:00',
    driverovertime: '2031-05-31 00:00:00',
    status: '1',
    dispatch: '1',
    authorization: '0',
    platenumber: '',
    escortid: '',
    licenseNumber: `660101198${driverid.slice(1)}00${driverid.slice(-2)}`,
    dlicensetype: 'A2,B2',
    upfileId: '',
    dangerLicenseNumber: `6601002019${driverid.slice(1)}`,
    dangerLicenseStart: '2021-06-01 00:00:00',
    dangerLicenseEnd: '2031-05-31 00:00:00',
    goodsLicenseStart: null,
    goodsLicenseEnd: null,
    goodsTran: '1',
    ...more,
  }
}

export const drivers = table(() => [
  driver('D3101', '马力', '13800010001', { driveruserid: 'U3101', authorization: '1', platenumber: '青A3D021', escortid: 'P3101' }),
  driver('D3102', '牛劲', '13800010002', { driveruserid: 'U3102', platenumber: '青A3D056' }),
  driver('D3103', '欧阳建国', '13800010003'),
  driver('D3104', '阿卜杜热合曼·买买提吐尔逊', '13800010004'),
  driver('D3105', '许停', '13800010005', { dispatch: '0', driverovertime: '2024-03-31 00:00:00' }),
  driver('D2101', '潘海', '13800020011', { enterid: 'E2001' }),
  driver('D3201', '郭平', '13800010021', { enterid: 'E3002', platenumber: '青B7K301' }),
])

function escort(pkId: string, escortname: string, escorttel: string, more: Partial<Escort> = {}): Escort {
  return {
    pkId,
    enterid: carrier,
    escortname,
    escorttel,
    escortno: pkId.slice(-4),
    escortNumber: `6601002021${pkId.slice(-4)}`,
    licenseTimeStart: '2021-06-01 00:00:00',
    licenseTime: '2031-05-31 00:00:00',
    status: '1',
    enable: '1',
    ...more,
  }
}

export const escorts = table(() => [
  escort('P3101', '高护', '13800011001'),
  escort('P3102', '司徒安全', '13800011002'),
  escort('P3103', '古丽米热·阿卜杜克热木', '13800011003'),
  escort('P3104', '石休', '13800011004', { enable: '0', licenseTime: '2024-03-31 00:00:00' }),
  escort('P2101', '江随', '13800021001', { enterid: 'E2001' }),
  escort('P3201', '水生', '13800011021', { enterid: 'E3002' }),
])

function car(id: string, platenumbe: string, transportCarType: Car['transportCarType'], capacity: number, more: Partial<Car> = {}): Car {
  return {
    id,
    enterid: carrier,
    carno: id.slice(-4),
    platenumbe,
    owner: carrierName,
    transportCarType,
    capacity,
    backCapacity: 0,
    tranlicense: `青交运管许可危字66010000${id.slice(-4)}号`,
    validdate: '2031-05-31 00:00:00',
    gpsSign: '1',
    ...more,
  }
}

export const cars = table(() => [
  car('C3101', '青A3D021', '2', 9800),
  car('C3102', '青A3D056', '2', 4900, { owner: depotName }),
  car('C3103', '青A7G118', '2', 0, { backCapacity: 39500 }),
  car('C3104', '青A6K330', '2', 12000, { backCapacity: 15000 }),
  car('C3105', '青A2B402', '1', 1800, { tranlicense: '', gpsSign: '0' }),
  car('C3106', '青A2B415', '1', 3500, { gpsSign: '0' }),
  car('C3107', '青A5Y901', '3', 1500),
  car('C3108', '青A5Y916', '3', 800, { tranlicense: '' }),
  car('C2101', '青B1H200', '2', 9800, { enterid: 'E2001', owner: '乙港环保处置有限公司' }),
  car('C3201', '青B7K301', '2', 18000, { enterid: 'E3002', owner: '乙港安达危险品运输有限公司' }),
])

function trailer(id: string, platenumbe: string, capacity: number): Trailer {
  return {
    id,
    enterid: carrier,
    carno: id.slice(-4),
    platenumbe,
    owner: carrierName,
    transportCarType: '2',
    capacity,
    tranlicense: `青交运管许可危字66010000${id.slice(-4)}号`,
    validdate: '2031-05-31 00:00:00',
  }
}

export const trailers = table(() => [
  trailer('T3101', '青A0371挂', 32000),
  trailer('T3102', '青A0385挂', 28500),
])

/** Wastes that any vehicle may carry: packed lead batteries, oily rags, sharps of small clinics. */
const exemptWastes = ['900-052-31', '900-041-49', '841-002-01']

/** Transports of medical waste for which no manifest had been filed. */
const transportsWithoutManifest = table<Record<string, string>>(() => [])

export function driverOfAccount(db: Database, userId: string) {
  return drivers(db).find(({ driveruserid }) => driveruserid === userId)
}

/** The unit's own rows that match these fields of the request. */
function ownRowsHandler<T extends { enterid: string }>(rows: (db: Database) => T[], ...fields: (keyof T & string)[]) {
  return (call: Call) => ownRows(rows, call).filter(row => matches(row, call.body, 'enterid', ...fields))
}

function saveTransportWithoutManifest({ db, account, body }: Call) {
  const currentDriver = driverOfAccount(db, account.id) ?? refuse('只有司机可以进行无联单运输')
  if (!enterpriseOf(db, body.enterid))
    refuse('医疗机构不存在，请重新扫码')
  if (!cars(db).some(car => car.platenumbe === body.platenumber && car.enterid === currentDriver.enterid))
    refuse('运输车辆不属于本单位')
  if (body.escortid && !escorts(db).some(escort => escort.pkId === body.escortid && escort.enterid === currentDriver.enterid))
    refuse('押运员不属于本单位')
  transportsWithoutManifest(db).push({ ...body, pkId: newId(), drivername: currentDriver.drivername })
  Object.assign(currentDriver, { platenumber: body.platenumber, escortid: body.escortid ?? '' })
}

export const transportRoutes: RouteGroup = (business, mobile) => {
  business.post('/tBasTranBind/list', ownRowsHandler(drivers, 'dispatch', 'status'))
  business.post('/tBasTranEscort/getEscorts', ownRowsHandler(escorts, 'enable', 'status'))
  business.post('/tTranCars/list', ownRowsHandler(cars))
  business.post('/tTranTrailer/list', ownRowsHandler(trailers))

  business.get('/tTranCars/getExemptWaste/:wastecode', ({ params }) => exemptWastes.includes(params.wastecode))
  business.post('/tTranCars/getTranlicense', ({ db, body }) => cars(db)
    .filter(car => car.platenumbe === body.carplatenumber && car.enterid === body.enterid && !car.tranlicense)
    .length)

  mobile.post('/trandriver/driverlist', ({ db, account }) => {
    const currentDriver = driverOfAccount(db, account.id) ?? refuse('没有找到司机信息')
    return { ...currentDriver, id: currentDriver.driverid }
  })
  business.post('/tranManifest/getCarAndEscortInfo', ({ db, account }) => {
    const { platenumber, escortid } = driverOfAccount(db, account.id) ?? { platenumber: '', escortid: '' }
    return { platenumber, escortid }
  })
  business.post('/tranManifest/saveTranfinishNopaper', saveTransportWithoutManifest)

  // Photos of the vehicle and its load, taken at the hand-over and at the start.
  mobile.post('/tranManifest/upload', ({ db, body }) => saveFile(db, body.file))
}
