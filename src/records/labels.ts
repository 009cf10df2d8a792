import { firstFailure } from './checks'
import { is } from './codes'

/** The data behind a provincial waste label. */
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

/** The data behind a national waste label. */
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
  /** Its main components, the harmful ones, and precautions. */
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

/** The data behind a provincial facility label. */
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

export const physicalForms: Record<string, string> = { S: 'S固态', SS: 'SS半固态', L: 'L液态', G: 'G气态' }

export const dangers: Record<string, string> = { C: '腐蚀性', In: '感染性', R: '反应性', T: '毒性', I: '易燃性' }

export const physicalFormName = (code?: string | null) => physicalForms[code ?? ''] ?? code ?? ''

/** The hazard characteristics of a waste in words; unknown codes are left out. */
export function dangerNames(codes?: string | null) {
  const separator = codes?.includes(',') ? ',' : '/'
  return (codes ?? '').split(separator).map(code => dangers[code]).filter(Boolean).join(separator)
}

/** The same, but unknown codes and all separators stay as they are. */
export const dangersInWords = (codes?: string | null) => (codes ?? '').replace(/\w+/g, code => dangers[code] ?? code)

/** The hazard characteristics that have a pictogram. */
const pictogramCodes = ['C', 'R', 'T', 'I'] as const

export type PictogramCode = typeof pictogramCodes[number]

/** The pictograms of a printed label, in the order of its codes. It only has room for the first five characteristics. */
export const pictogramsOf = (codes?: string | null) => (codes ?? '').split(',').slice(0, 5).flatMap(code => pictogramCodes.find(known => known === code) ?? [])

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

/** What a scanned label must fulfil, besides belonging to the listed waste. */
export interface LabelRequirements {
  /** It must belong to the listed enterprise. */
  isOwn?: boolean
  /** Why a record can't be taken, by its status. */
  unavailable?: Record<string, string>
}

/** Why the record behind a label can't be taken. All listed records are of the same waste and enterprise, so `listed` can be any of them. */
export function labelProblem(label: WasteLabel, listed: Labelled, { isOwn = false, unavailable = {} }: LabelRequirements, isScanned: boolean) {
  return firstFailure([
    [label.wastename !== listed.wastename || label.wastecode !== listed.wastecode, '扫码失败！与所选择废物不一致，请确认联单中填领的废物信息'],
    [isOwn && !is(label.enterId, listed.enterid ?? ''), '扫码错误，所扫台账不是此企业下的台账'],
    [label.status in unavailable, unavailable[label.status]],
    [isScanned, '该笔台账已扫码成功，请不要重复扫码'],
  ])
}
