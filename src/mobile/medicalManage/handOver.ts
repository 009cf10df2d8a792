import type { Checks } from '../../records/checks'
import type { Manifest, WasteLine } from '../../records/manifest'
import type { MedicalEntry } from '../../records/medicalEntry'
import type { Proof } from '../../ui/manifest/handOver'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { isQuantity } from '../../records/quantities'
import { isPhotographed } from '../../records/vehiclePhotos'
import { $webhttp } from '../../shell/http'
import { stockFor } from '../../ui/ledger/ledgerPicks'
import { handOverStateOf } from '../../ui/manifest/handOver'

/** Why medical waste can't be handed over: the first check that fails. */
export function problemOf({ outPerson, transportPerson, wasteList = [] }: Partial<Manifest>, proof?: Proof) {
  return firstFailure([
    [!!proof && !proof.code, '请扫描司机提供的二维码！'],
    [!!proof && !isPhotographed(proof.photos), '请上传图片'],
    [!outPerson, '请输入出库经办人'],
    [!transportPerson, '请输入运输经办人'],
    [!wasteList.length, '请选择要转移出库的废物'],
    ...wasteList.flatMap(checksOf),
  ])
}

export const lineProblem = (line: WasteLine) => firstFailure(checksOf(line))

function checksOf({ packagenumber, containertype, outnum }: WasteLine): Checks {
  return [
    [String(packagenumber ?? '') === '', '请选择包装数量'],
    [!isQuantity(packagenumber), '请输入正确的包装数量'],
    [!containertype, '请选择包装类型'],
    [!Number(outnum), '请输入移出量'],
  ]
}

/** The ledger entries of a waste. Their stock includes what is already reserved for this manifest, even for a line removed since. */
export async function entriesFor(manifest: Manifest, { wastename, wastecode, planwasteid }: WasteLine) {
  const { reservedPicks, filedWastes } = handOverStateOf(manifest)!
  const wasteid = filedWastes.find(line => is(line.planwasteid, planwasteid ?? ''))?.pkId
  const entries = await $webhttp.post<MedicalEntry[] | null>('/basMedicalAccountInbound/getAccountList', { wastecode, wastename, wasteid })
  return (entries ?? []).map(entry => ({ ...entry, surplus: String(stockFor(entry.pkId, entry.surplus, reservedPicks)) }))
}
