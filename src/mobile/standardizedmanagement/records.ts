import { industryLabels, initProvince, valueCode } from '../../shell/codes'

/** The fields that a self-assessment and an authority's assessment have in common. */
interface Subject {
  pkId: string
  enterId: string
  unitName: string
  organizationCode: string
  provinceCode: string
  cityCode: string
  countyCode: string
  regAddress: string
  /** "1" for a producer, "2" for an operator. */
  assessmentType: string
  superviseType: string
  industryOne: string
  legalPerson: string
  legalPersonTel: string
  /** Its own facilities: "1" utilises waste, "2" disposes of it. */
  detailedList: string
  totalscore: string
}

/** An enterprise's assessment of itself. */
export interface SelfAssessment extends Subject {
  createDate: string
}

/** An authority's assessment on site. */
export interface Assessment extends Subject {
  selfId: string
  selfTotalscore: string
  sitePerson: string
  siteDuty: string
  sitePhone: string
  notApplicable: string
  /** "1" meets the standard, "2" nearly, "3" doesn't. */
  evaluationResult: string
  leader: string
  checkTimeBegin: string
  checkTimeEnd: string
  checkerList: Checker[]
  assessmentDate: string
  assessmentPerson: string
  assessmentOrg: string
  assessmentPhone: string
  rectifyDate: string
  rectifyLeader: string
  rectifyPhone: string
  remarks: string
  version: string
}

export interface Checker {
  /** A new one has none yet. */
  pkId?: string
  checkerName: string
  checkerUnit: string
  checkerCredential: string
  checkerPhone: string
}

export const superiorPath = '/tBasStandardizedAssessmentSuperior'
export const selfPath = '/tBasStandardizedAssessmentSelf'

/** The names that an assessment stores along with its codes. */
export function namesOf({ provinceCode, cityCode, countyCode, industryOne, assessmentType, superviseType }: Subject) {
  return {
    areaName: initProvince(provinceCode, cityCode, countyCode) ?? '',
    industryOneName: industryLabels(industryOne)[0],
    assessmentTypeName: valueCode('assessmentType', assessmentType),
    superviseTypeName: valueCode('superviseType', superviseType),
  }
}
