import type { Code } from './codes'
import type { Edition } from './editions'
import type { UploadedFile } from './files'
import type { Manifest } from './manifest'
import { is } from './codes'

/** What a manifest records about its driver. */
export interface Driver {
  driverid: string
  drivername: string
  drivertel: string
}

/** A driver or escort whose papers the province reviews, in belmar. */
export interface Reviewed {
  /** Id of the register row; `driverid` identifies the driver. */
  pkId: string
  /** "1" not judged yet, "2" refused, "3" passed. */
  approvalResult?: Code
}

/** A driver in the register of their unit: the servers' `tBasTranBind`. */
export interface RegisteredDriver extends Driver, Reviewed {
  /** Id of their account; drivers without one can only be dispatched by their unit. */
  driveruserid?: string
  driverno: string
  /** Classes of their driving licence, joined by ",". */
  dlicensetype: string
  driverfirsttime: string
  driverovertime: string
  /** "1": their unit may dispatch them. */
  dispatch: string
  status: string
  /** "1": they may take manifests themselves. */
  authorization: string
  /** Front and back of their driving licence. */
  file?: UploadedFile[]
}

const [ordinary, dangerous] = ['普通货物运输', '危险货物运输（含医疗废物运输）']

/** What a driver may carry. */
export const goodsKinds: Record<string, string> = { 0: ordinary, 1: dangerous, 2: `${ordinary},${dangerous}` }

/** Any other code means both. */
export const goodsOf = (code?: string | null) => goodsKinds[code ?? ''] ?? goodsKinds[2]

export interface Escort {
  pkId: string
  escortname: string
  escorttel: string
}

/** An escort in the register of their unit: the servers' `tBasTranEscort`. */
export interface RegisteredEscort extends Escort, Reviewed {
  escortno: string
  /** Number of their certificate. */
  escortNumber: string
  licenseTimeStart: string
  licenseTime: string
  /** Picture of their certificate. */
  upfile?: string
  file?: UploadedFile[]
  /** "1" in use. */
  enable: string
}

export interface Trailer {
  platenumbe: string
}

export interface Car extends Trailer {
  owner?: string | null
  /** "1" ordinary goods, "2" hazardous waste, "3" medical waste. */
  transportCarType: Code
  /** Rated load in kg; a tractor unit carries nothing itself. */
  capacity: Code
  /** Towing mass in kg. */
  backCapacity: Code
}

/** Who and what is sent to fetch the waste. */
export interface Crew {
  driver?: Driver
  car?: Car
  trailer?: Trailer
  escort?: Escort
}

type CrewPart = keyof Crew

/** In belmar, a vehicle for ordinary goods needs no escort. */
export const goesWithoutEscort = ({ car }: Crew, edition: Edition) => edition === 'belmar' && is(car?.transportCarType, 1)

export const isNeeded: Record<CrewPart, (crew: Crew, edition: Edition) => boolean> = {
  driver: () => true,
  car: () => true,
  trailer: ({ car }, edition) => edition === 'belmar' && (Number(car?.backCapacity) > 0 || Number.parseFloat(String(car?.capacity)) === 0),
  escort: (crew, edition) => edition !== 'morvek' && !goesWithoutEscort(crew, edition),
}

export const missingPartMessages: Record<CrewPart, string> = {
  driver: '请选择司机！',
  car: '请选择运输车辆！',
  trailer: '请选择挂车车牌！',
  escort: '请选择押运员！',
}

/** The first of these parts that is needed and not chosen. */
export function firstMissingPart(crew: Crew, parts: CrewPart[], edition: Edition) {
  return parts.find(part => !crew[part] && isNeeded[part](crew, edition))
}

/** Without an escort, the fields are empty strings. */
export function escortFields({ pkId: escortid, escortname, escorttel }: Escort = { pkId: '', escortname: '', escorttel: '' }) {
  return { escortid, escortname, escorttel }
}

/** What a dispatch sends: the servers' `tranDispatchInfo`. */
export function dispatchRecord({ id, paperno, yenterid }: Manifest, crew: Crew, edition: Edition) {
  const { driver, car, trailer } = crew
  const escort = goesWithoutEscort(crew, edition) ? undefined : crew.escort
  return {
    pkId: id,
    paperno,
    yenterid,
    driverid: driver?.driverid ?? '',
    drivername: driver?.drivername,
    drivertel: driver?.drivertel,
    ...escortFields(escort),
    platenumbe: car?.platenumbe ?? '',
    carOwner: car?.owner ?? '',
    listing: trailer?.platenumbe ?? '',
    ...edition === 'belmar' && { cartype: car?.transportCarType },
  }
}

/** Whether medical waste may be collected right at the dispatch, without a separate hand-over. */
export function canCollectAtDispatch({ dataSource }: Manifest, edition: Edition) {
  return (edition === 'morvek' || edition === 'ostrel') && is(dataSource, 6)
}
