import type { Edition } from '../../records/editions'
import type { ReceivedLine } from './reception'
import { firstFailure } from '../../records/checks'
import { is } from '../../records/codes'
import { isQuantity, isWhole } from '../../records/quantities'
import { AppType } from '../../shell/settings'
import { isRefused, refusalChecks } from './reception'
import { hasTolerance, toleranceProblem } from './tolerance'

interface CheckContext {
  edition: Edition
  /** The operator's permit requires a test report for the waste. */
  needsReport?: boolean
  /** For medical waste, fractions of a package are allowed, and neither the tolerance nor the storage location is checked. */
  isMedical?: boolean
}

/** Why a waste can't be received as a whole: the first check that fails. */
export function problemOf(line: ReceivedLine, { edition, needsReport, isMedical }: CheckContext) {
  const { receptionopinion, receptionmass, packnum } = line
  if (!receptionopinion)
    return '请选择接受意见'
  if (isRefused(line))
    return firstFailure(refusalChecks(line))
  return firstFailure([
    [!line.receptionaim, '请选择接受目的'],
    [is(line.unit, 2) && !isWhole(receptionmass), '单位为桶，请输入整数!'],
    [String(receptionmass) === '', '请填写接受量'],
    [!isQuantity(receptionmass), '接受量格式错误'],
    [!line.disposaltype, '请选择利用处置方式'],
    [!line.facilityid, '请选择利用处置设施'],
    [edition === AppType.DUNMAR && !isMedical && !line.storagelocation, '请选择贮存库位'],
    [!!needsReport && !line.reportName, '请选择入厂管理'],
    [!line.packtype, '请选择包装类型'],
    [String(packnum) === '', '请输入包装数量'],
    [!(isMedical ? isQuantity : isWhole)(packnum), '请输入正确的包装数量'],
    [!line.selfwastename, '请输入废物简称'],
  ]) ?? (hasTolerance(edition) && !isMedical ? toleranceProblem(line.outnum, receptionmass) : undefined)
}
