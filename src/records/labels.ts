import { firstFailure } from './checks'
import { is } from './codes'

/** What a provincial waste label leads to. */
export interface WasteLabel {
  wastename: string
  wastecode: string
  wastetype: string
  /** "S", "SS", "L" or "G". */
  physical?: string | null
  /** Codes, joined by ",". */
  dangerouschar?: string | null
  /** What the waste consists of. */
  situation: string
  hazardousName: string
  safetyMeasure: string
  /** Digital identification code. */
  szsbm: string
  enterName: string
  linkman: string
  linkmanTel: string
  intime: string
  /** Tonnes. */
  inboundnum: string
  remark: string
  /** The enterprise and the ledger entry behind the label, and what became of that entry. */
  enterId: string
  dataId: string
  status: string
}

/** What a national waste label leads to. */
export interface NationalLabel {
  /** The code of the label itself. */
  ewmwb: string
  /** The enterprise where the waste arose. */
  enterid: string
  /** Hazard characteristics: codes, joined by ",". */
  wxtx?: string | null
  /** Name, category, code and form of the waste. */
  fwmc?: string
  fwlb?: string
  fwdm?: string
  xt?: string
  /** What it consists of, what of that is harmful, and what to heed. */
  zycf?: string
  yhcf?: string
  zysx?: string
  /** Digital identification code. */
  szsbm?: string
  csrq?: string | number
  /** Tonnes. */
  zl?: string
  bz?: string
}

/** What was done with a labelled waste. */
export interface WasteAction {
  actionTime: string
  enterName: string
  actionType: string
  /** Tonnes. */
  actionNum: string | number
  remark?: string | null
}

/** What a provincial facility label leads to. */
export interface FacilityLabel {
  dataId: string
  enterName: string
  facilityName: string
  facilityCode: string
  facilityMethod: string
  /** Tonnes. */
  facilityAbility: string
  linkman: string
  linkmanTel: string
  /** "1" utilisation, "2" disposal, else storage. */
  facilityType?: string | number | null
}

export const forms: Record<string, string> = { S: 'S固态', SS: 'SS半固态', L: 'L液态', G: 'G气态' }

export const dangers: Record<string, string> = { C: '腐蚀性', In: '感染性', R: '反应性', T: '毒性', I: '易燃性' }

export const formName = (code?: string | null) => forms[code ?? ''] ?? code ?? ''

/** The hazard characteristics of a waste in words; unknown codes are left out. */
export function dangerNames(codes?: string | null) {
  const separator = codes?.includes(',') ? ',' : '/'
  return (codes ?? '').split(separator).map(code => dangers[code]).filter(Boolean).join(separator)
}

/** The same, joined as the codes are; unknown codes stay as they are. */
export const dangersInWords = (codes?: string | null) => (codes ?? '').replace(/\w+/g, code => dangers[code] ?? code)

/** The hazard characteristics that have a sign of their own. */
const pictured = ['C', 'R', 'T', 'I'] as const

export type Pictured = typeof pictured[number]

/** The signs of a printed label, in its own order; it has room for the first five characteristics. */
export const pictogramsOf = (codes?: string | null) => (codes ?? '').split(',').slice(0, 5).flatMap(code => pictured.find(known => known === code) ?? [])

/** A ledger record whose waste may carry a label. */
export interface Labelled {
  /** Its id. */
  xtbh?: string
  wastename: string
  wastecode: string
  enterid?: string
  ewmwb?: string
  unit?: string
}

/** What a scanned label must be, besides one of the listed waste. */
export interface Demands {
  /** The listed enterprise's own. */
  isOwn?: boolean
  /** By the status of its record, why it can't be taken. */
  gone?: Record<string, string>
}

/** Why the record behind a label can't be taken. All listed records are of one waste and one enterprise, so one of them tells. */
export function labelProblem(label: WasteLabel, listed: Labelled, { isOwn = false, gone = {} }: Demands, isScanned: boolean) {
  return firstFailure([
    [label.wastename !== listed.wastename || label.wastecode !== listed.wastecode, '扫码失败！与所选择废物不一致，请确认联单中填领的废物信息'],
    [isOwn && !is(label.enterId, listed.enterid ?? ''), '扫码错误，所扫台账不是此企业下的台账'],
    [label.status in gone, gone[label.status]],
    [isScanned, '该笔台账已扫码成功，请不要重复扫码'],
  ])
}
