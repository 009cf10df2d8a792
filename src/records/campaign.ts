import type { UploadedFile } from '../shell/upload'

/** Classes of facilities: "1" uses waste, "2" disposes of it, "3" treats it along with something else. */
export type FacilityType = '1' | '2' | '3'

/** A waste that an enterprise reported for the last year, or that an inspector added. */
export interface ReportedWaste {
  pkId: string
  wasteName: string
  /** One or more codes, joined by ",". */
  wasteCode: string
  disposalType: string
  /** Tonnes. */
  number: string
  /** "手填": added by an inspector. */
  dataFrom?: string
}

/** A waste that a process takes. */
export interface LinkedWaste {
  wasteName: string
  wasteCode: string
  number: string
  /** The reported waste that was chosen. */
  wasteId: string
  disposalType: string
}

export interface FacilityProcess {
  /** Once stored. */
  pkId?: string
  technologyType: FacilityType
  /** The method's code. */
  technologyMitype: string
  /** The method in words, where its code is "other". */
  technologyOttype: string
  technologyIntroduction: string
  wasteList: LinkedWaste[]
  /** Its flow chart. */
  imgList: UploadedFile[]
  /** How many codes its wastes have. */
  wasteNum: number
}

export interface CampaignFacility {
  /** Once stored. */
  pkId?: string
  facilityName: string
  facilityType: FacilityType
  techList: FacilityProcess[]
  baseinfoId?: string
  enterId?: string
  years?: number
  /** Its checklist: "0" saved for later, "1" submitted. */
  status?: string
}

/** What the campaign records of one enterprise in one year. */
export interface CampaignRecord {
  pkId: string
  enterId: string
  years: number | string
  unitName?: string
  /** The address as a text. */
  homeAddress?: string
  /** "5" not screened, "6" under way, "7" screened. */
  status: string
  createDate: string
  createUser: string
  createId?: string
  enterLat?: string | number
  enterLgn?: string | number
  /** "1" within the campaign's scope, "0" outside; empty until that is decided. */
  disposalFlag?: string
  checkReason?: string
  bz?: string
  /** Codes of the classes, joined by ",". */
  enterType: string
  technologyList: CampaignFacility[]
  disposalList?: never[]
}

/** A row of the screening list. */
export interface ScreeningRow {
  pkId: string
  enterId: string
  years: number
  unitName: string
  dwmc: string
  /** Name of the area. */
  xzqh: string
  homeAddress: string
  status: string
  createUser: string
  createId: string
  /** Area code of the authority that screened. */
  createLevel: string
  /** Recheck rounds that are open, and those that are done. */
  zcId: number
  wcId: number
  /** Where the inspector has put the enterprise, on its way through the record's steps. */
  enterLat?: string | number
  enterLgn?: string | number
}
