import type { Code } from '../codes'
import type { UploadedFile } from '../files'
import type { ChecklistItem } from './checklist'
import type { FacilityType } from './record'
import { firstFailure } from '../checks'
import { is } from '../codes'
import { today } from '../dates'

/** A problem that an inspector found, with the report on its rectification. */
export interface RectificationRecord extends ChecklistItem {
  pkId: string
  /** The inspector who found it, and who reports on its rectification. */
  createId: string
  facilityType: FacilityType
  facilityName: string
  /** "1" rectified, "0" not yet; empty until reported. */
  problemStatus?: Code
  prove?: string
  problemFileList?: UploadedFile[]
  proveDate?: string
}

/** Why a report on a problem can't be saved yet. */
export function faultOfRectification({ problemStatus, prove, problemFileList, proveDate }: RectificationRecord) {
  const isRectified = is(problemStatus, 1)
  return firstFailure([
    [!problemStatus, '请选择是否完成整改！'],
    [isRectified && !prove, '请填写完成整改说明！'],
    [isRectified && !problemFileList?.length, '请上传相关证明材料！'],
    [isRectified && !proveDate, '请选择完成整改时间！'],
    [isRectified && proveDate! > today(), '完成整改时间不能大于当前时间！'],
  ])
}
