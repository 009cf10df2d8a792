import type { UploadedFile } from '../files'

/** "1" utilises waste, "2" disposes of it, "3" co-processes it with other materials. */
export type FacilityType = '1' | '2' | '3'

/** In the order in which they are offered. */
export const facilityTypes: FacilityType[] = ['2', '1', '3']

/** A method that is described in words. */
export const otherMethod = 'other'

/** What is done with the waste in a facility of each type. */
export const methods: Record<FacilityType, Record<string, string>> = {
  1: {
    R1: 'R1作为燃料（直接燃烧除外）或以其他方式产生能量',
    R2: 'R2溶剂回收/再生（如蒸馏、萃取等）',
    R3: 'R3再循环/再利用不是用作溶剂的有机物',
    R4: 'R4再循环/再利用金属和金属化合物',
    R5: 'R5再循环/再利用其他无机物',
    R6: 'R6再生酸或碱',
    R7: 'R7回收污染减除剂的组分',
    R8: 'R8回收催化剂组分',
    R9: 'R9废油再提炼或其他废油的再利用',
    R15: 'R15其他',
  },
  2: {
    'D1-1': 'D1刚性填埋',
    'D1-2': 'D1柔性填埋',
    'D9': 'D9物理化学处理（如蒸发、干燥、中和、沉淀等），不包括填埋或焚烧前的预处理',
    'D10': 'D10焚烧',
    'D16': 'D16其他',
  },
  3: { C1: 'C1水泥窑共处置', [otherMethod]: '其他' },
}

/** Wastes are reported for landfills of both kinds together. */
export const reportedMethod = (code: string) => code.startsWith('D1-') ? 'D1' : code

export function reportedMethodLabel(code: string) {
  return code === 'D1' ? 'D1填埋' : Object.values(methods).find(table => table[code])?.[code] ?? code
}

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
  /** Set once stored. */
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
  /** Set once stored. */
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

/** What the campaign (`specialMeasures`) records of one enterprise in one year. */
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
  /** The types of its facilities, joined by ",". */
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
  /** Number of open recheck rounds, then of finished ones; not ids. */
  zcId: number
  wcId: number
  /** The position that the inspector set for the enterprise, passed on through the steps of the record. */
  enterLat?: string | number
  enterLgn?: string | number
}
