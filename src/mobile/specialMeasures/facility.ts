import type { CampaignFacility, FacilityProcess, FacilityType, LinkedWaste } from '../../records/campaign/record'
import { facilityTypeNames } from '../../records/campaign/checklist'
import { facilityTypes, otherMethod, reportedMethod } from '../../records/campaign/record'
import { is } from '../../records/codes'

/** The form's texts for each type of facility. Without `more`, no process can be added. */
export const facilityTexts: Record<FacilityType, { method: string, heading?: string, more?: string }> = {
  1: { method: '利用方式', heading: '利用', more: '增加利用工艺' },
  2: { method: '处置方式' },
  3: { method: '协同处理方式', heading: '协同处理', more: '增加协同处理工艺' },
}

export function newProcess(technologyType: FacilityType): FacilityProcess {
  return {
    technologyType,
    technologyMitype: '',
    technologyOttype: '',
    technologyIntroduction: '',
    wasteList: [],
    imgList: [],
    wasteNum: 0,
  }
}

export const newFacility = (facilityType: FacilityType): CampaignFacility => ({ facilityName: '', facilityType, techList: [newProcess(facilityType)] })

/** Facilities grouped by type, in display order. */
export function groupByType(facilities: CampaignFacility[] = []) {
  return facilityTypes
    .map(type => ({ title: facilityTypeNames[type], facilities: facilities.filter(({ facilityType }) => String(facilityType) === type) }))
    .filter(group => group.facilities.length)
}

/** How many waste codes these wastes have in total. */
export const countCodes = (wastes: LinkedWaste[]) => wastes.reduce((count, { wasteCode }) => count + (wasteCode?.split(',').length ?? 0), 0)

/** The linked wastes for the process's current method. Others stay in `wasteList`, in case the method was changed by mistake. */
export const linkedWastes = ({ technologyMitype, wasteList }: FacilityProcess) => wasteList.filter(({ disposalType }) => disposalType === reportedMethod(technologyMitype))

export function canRemoveProcess({ facilityType, techList }: CampaignFacility, index: number) {
  return is(facilityType, 2) ? index > 0 && index === techList.length - 1 : index > 0
}

/** What is missing, and in which process. */
export function faultOf({ facilityName, facilityType, techList }: CampaignFacility): { text: string, processIndex?: number } | undefined {
  if (!facilityName)
    return { text: '请输入设施名称！' }
  const isDisposal = is(facilityType, 2)
  if (!techList.length && !isDisposal)
    return { text: '请完善设施工艺！' }
  const checks: [(process: FacilityProcess) => boolean, string][] = [
    [({ technologyMitype }) => !technologyMitype, isDisposal ? '请选择处置方式！' : '请选择利用处置方式！'],
    [process => !linkedWastes(process).length, '请选择关联废物！'],
    [({ imgList }) => !isDisposal && !imgList.length, '请上传工艺流程图！'],
    [({ technologyMitype, technologyOttype }) => technologyMitype === otherMethod && !technologyOttype, '请输入具体方式！'],
  ]
  for (const [fails, text] of checks) {
    const processIndex = techList.findIndex(fails)
    if (processIndex >= 0)
      return { text, processIndex }
  }
}
