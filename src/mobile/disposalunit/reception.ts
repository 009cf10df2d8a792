import type { Checks } from '../../records/checks'
import type { Code } from '../../records/codes'
import type { Edition } from '../../records/editions'
import type { Manifest, WasteLine } from '../../records/manifest'
import { is } from '../../records/codes'
import { timeText } from '../../records/dates'
import { medicalUnreportedUntil, unreportedUntil } from '../../records/manifest'
import { AppType } from '../../shell/settings'

/** A storage or treatment facility of the operator. */
export interface Facility {
  id: string
  facilityname: string
  /** Its treatment method. */
  disposalmethod?: string
}

/** What an operator records of a waste that arrives. */
export interface Reception {
  /** "0" accepted, "1" refused. */
  receptionopinion: string
  receptionaim: string
  receptionmass: Code
  discrepancies: string
  differdescription: string
  disposaltype: string
  facilityid: string
  facilityname: string
  packtype: string
  packnum: Code
  /** The operator's own name for the waste. */
  selfwastename: string
  storagelocation?: string
  /** The name of the test report on the waste. */
  reportName?: string
}

/** A waste of a manifest that is being received, with the options that apply to this waste alone. */
export type ReceivedLine = WasteLine & Reception & {
  facilitylist?: Facility[]
  storageLocationList?: { name: string }[]
  factoryList?: { reportName: string }[]
}

export const opinions = [
  { code: '0', value: '接受' },
  { code: '1', value: '拒收' },
]

export const discrepancyKinds = [
  { code: '1', value: '无' },
  { code: '2', value: '数量' },
  { code: '3', value: '性质' },
  { code: '4', value: '形态' },
  { code: '5', value: '其他' },
]

export function emptyReception(): Reception {
  return {
    receptionopinion: '',
    receptionaim: '',
    receptionmass: '',
    discrepancies: '',
    differdescription: '',
    disposaltype: '',
    facilityid: '',
    facilityname: '',
    packtype: '',
    packnum: '',
    selfwastename: '',
  }
}

/** Presets the received values to what was handed over. */
export function newReception(line: WasteLine): ReceivedLine {
  return {
    ...line,
    ...emptyReception(),
    receptionmass: line.outnum ?? '',
    packtype: line.containertype ?? '',
    packnum: line.packagenumber ?? '',
    selfwastename: line.wastename,
  }
}

export const isAccepted = ({ receptionopinion }: Pick<Reception, 'receptionopinion'>) => is(receptionopinion, 0)
export const isRefused = ({ receptionopinion }: Pick<Reception, 'receptionopinion'>) => is(receptionopinion, 1)

/** Whether the description is marked as required. Only that of a refusal is checked. */
export const isDescriptionRequired = (line: Reception) => isRefused(line) || is(line.discrepancies, 5)

/** The record to send: the received quantity of a refused waste is 0. */
export function recordOf<Line extends Reception>(line: Line): Line {
  return isRefused(line) ? { ...line, receptionmass: '0' } : line
}

/** What a refusal needs. */
export function refusalChecks({ discrepancies, differdescription }: Reception): Checks {
  return [
    [!discrepancies, '请选择是否存在重大差异'],
    [is(discrepancies, 1), '拒收联单时是否存在重大差异不能选择无'],
    [!differdescription, '请填写差异描述'],
  ]
}

/** Whether the user reports the finish on the national platform's page. */
export function isFinishReported({ dataSource, sendstatus, createDate }: Manifest, edition: Edition) {
  if (is(dataSource, 6))
    return is(sendstatus, 2) && timeText(createDate) > medicalUnreportedUntil && edition === AppType.FALDEN
  return is(sendstatus, 2) && timeText(createDate) > unreportedUntil && edition !== AppType.OSTREL && edition !== AppType.R37
}
