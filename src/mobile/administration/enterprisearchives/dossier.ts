import type { ArchiveQuery } from './query'
import { open } from '../../../shell/router'

/** The tabs of an enterprise's dossier, with their screens. */
export const dossierTabs = {
  '基本\n信息': 'enterSelectDel',
  '管理\n计划': 'enterManageTran',
  '经营\n许可证': 'enterLicense',
  '申报\n登记': 'enterAreport',
  '电子\n联单': 'enterTranManifest',
} as const

/** The parameters of each tab. */
export interface DossierParams {
  qybh: string
  dwmc: string
  /** The parameter of the search screen that the user came from, needed to return to it. */
  query: ArchiveQuery | null
}

/** Returns to the search as it was left. */
export const toArchives = (query: ArchiveQuery | null) => open('enterSelectarchives', { query }, { motion: 'return', replace: true })
