import type { ArchiveQuery } from './query'
import { open } from '../../../shell/router'

/** What regulators know of one enterprise, in parts. */
export const dossier = {
  '基本\n信息': 'enterSelectDel',
  '管理\n计划': 'enterManageTran',
  '经营\n许可证': 'enterLicense',
  '申报\n登记': 'enterAreport',
  '电子\n联单': 'enterTranManifest',
}

/** What each part is opened with. */
export interface Subject {
  qybh: string
  dwmc: string
  /** With what the search was opened to which the way back leads. */
  query: ArchiveQuery | null
}

/** The search is found as it was left. */
export const toArchives = (query: ArchiveQuery | null) => open('enterSelectarchives', { query }, { motion: 'return', isDone: true })
