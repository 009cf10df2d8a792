import type { Checks } from '../../records/checks'
import type { Edition } from '../../records/editions'
import type { UploadedFile } from '../../records/files'
import type { LedgerPick, LedgerPickContext, Manifest, WasteLine } from '../../records/manifest'
import type { TransportCode } from '../../records/scannedCodes'
import { reactive } from 'vue'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { now } from '../../records/dates'
import { isInternal } from '../../records/manifest'
import { isQuantity, isWhole } from '../../records/quantities'
import { isPhotographed } from '../../records/vehiclePhotos'
import { draftKey } from '../../shell/session'
import { AppType } from '../../shell/settings'

/** The fields for the names of the people who handle the waste. */
export const handlerFields = ['outPerson', 'transportPerson'] as const

export type HandlerField = typeof handlerFields[number]

/** The state of a hand-over while the user moves between its screens. */
interface HandOverState {
  /** The ledger picks that the server had already reserved for the manifest. */
  reservedPicks: LedgerPick[]
  /** The wastes as they were filed, including those removed since. */
  filedWastes: WasteLine[]
  /** The handlers that the server suggests; the user can change them. */
  suggestedHandlers: Record<HandlerField, string>
  /** The server had no time for the hand-over yet, so the phone's time was filled in. */
  hasPhoneTime: boolean
  /** What the form held at first. */
  initialContent?: string
  /** The line for which a picker was opened last. */
  lastEditedLine?: WasteLine
}

const handOverStates = new WeakMap<Manifest, HandOverState>()

export const handOverStateOf = (manifest: Manifest) => handOverStates.get(manifest)

export function beginHandOver(manifest: Manifest, lines: WasteLine[]) {
  const { ltime, outPerson, transportPerson } = manifest
  const suggestedHandlers = { outPerson: outPerson ?? '', transportPerson: transportPerson ?? '' }
  Object.assign(manifest, { ...suggestedHandlers, ltime: ltime || now(), wasteList: lines })
  handOverStates.set(manifest, { reservedPicks: picksOf(manifest), filedWastes: lines.map(line => ({ ...line })), suggestedHandlers, hasPhoneTime: !ltime })
}

/** Hand-overs that were interrupted because the vehicle's position was missing or the wrong vehicle came. */
const suspended = new Map<string, Manifest>()

export const suspendHandOver = (manifest: Manifest) => suspended.set(draftKey(manifest), manifest)

/** Resumes a hand-over that was interrupted because of its vehicle, unless its wastes have changed since. */
export function resumeHandOver(manifest: Manifest, lines: WasteLine[] | null) {
  const earlier = suspended.get(draftKey(manifest))
  const state = earlier && handOverStates.get(earlier)
  suspended.delete(draftKey(manifest))
  const idsOf = (wastes?: WasteLine[]) => String(wastes?.map(({ pkId }) => pkId))
  // A scanned manifest comes without its wastes.
  const isSame = !lines || idsOf(lines) === idsOf(state?.filedWastes)
  if (!earlier || !state || !isSame)
    return
  const { outPerson, transportPerson, wasteList } = earlier
  Object.assign(manifest, { ltime: manifest.ltime || now(), outPerson, transportPerson, wasteList })
  handOverStates.set(manifest, state)
  // The proof is only valid for the same vehicle.
  if (earlier.platenumbe === manifest.platenumbe)
    proofs.set(manifest, Object.assign(proofs.get(earlier)!, { cargo: cargoOf(manifest) }))
}

export const picksOf = ({ wasteList = [] }: Manifest) => wasteList.flatMap(({ wasteChildren }) => wasteChildren ?? [])

export function pickContext(manifest: Manifest, line: WasteLine): LedgerPickContext {
  const { pkId, wastename, wastecode } = line
  return { id: pkId, wastename, wastecode, wasteid: manifest.id, obj: manifest, thiswaste: line }
}

/** Why the waste can't be handed over: the first check that fails. */
export function problemOf({ dataSource, outPerson, transportPerson, wasteList = [] }: Partial<Manifest>) {
  return firstFailure([
    [!wasteList.length, '请选择要转移出库的废物'],
    ...wasteList.flatMap(line => checksOf(line, dataSource)),
    [!outPerson, '请输入出库经办人'],
    [!transportPerson, '请填写运送部门经办人'],
  ])
}

/** What is missing or wrong in one waste. */
export const lineProblem = (line: WasteLine, { dataSource }: Partial<Manifest>) => firstFailure(checksOf(line, dataSource))

function checksOf({ packagenumber, containertype, outnum, wasteChildren }: WasteLine, dataSource: Manifest['dataSource']): Checks {
  return [
    [String(packagenumber ?? '') === '', '请输入包装数量'],
    [!isWhole(packagenumber), '请输入正确的包装数量'],
    [!containertype, '请选择包装类型'],
    [!Number(outnum), '请输入移出量'],
    [!wasteChildren?.length, '请先【选择】台账明细'],
    [is(dataSource, 1) && !isQuantity(outnum), '请输入立产立清联单正确的移出量'],
  ]
}

/** Proof that the right vehicle has come, where that is required: the driver's code, and photos of the vehicle. */
export interface Proof {
  code: TransportCode | null
  photos: UploadedFile[]
}

export function proofProblem({ code, photos }: Proof) {
  return firstFailure([
    [!isPhotographed(photos), '请上传图片'],
    [!code, '请扫描司机提供的二维码！'],
  ])
}

const proofs = new WeakMap<Manifest, Proof & { cargo: string }>()

/** What is handed over, as text to compare. */
const cargoOf = (manifest: Manifest) => picksOf(manifest).map(({ accountId, outNumber }) => `${accountId}: ${outNumber}`).join()

/** The proof for a manifest. It is only valid for one cargo: if the ledger picks change, a new proof is needed. */
export function proofOf(manifest: Manifest): Proof {
  const cargo = cargoOf(manifest)
  const earlier = proofs.get(manifest)
  const proof = earlier?.cargo === cargo ? earlier : reactive({ code: null, photos: [], cargo })
  proofs.set(manifest, proof)
  return proof
}

/** The record that is sent to the server. */
export function recordOf(manifest: Manifest, { photos }: Proof) {
  return { ...manifest, pkId: manifest.id, imglist: JSON.stringify(photos), systemSource: 'APP', wasteChange: true }
}

/** Whether the user reports the hand-over on the national platform's page. What stays within one enterprise is not reported. */
export function isReportedByUser(manifest: Manifest, edition: Edition) {
  return edition !== AppType.R37 && edition !== AppType.OSTREL && !(is(manifest.dataSource, 8) && isInternal(manifest))
}
