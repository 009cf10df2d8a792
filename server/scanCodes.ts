import { registrationTexts } from './routes/accounts/registration'
import { batteryScanCodes } from './routes/batteries/batteryLabels'
import { scanCodes as wasteAndFacilityLabels } from './routes/ledgers/labels'
import { unrecordedWasteLabels } from './routes/legacy/labels'
import { trackedNumber } from './routes/manifests/locationService'
import { manifestScanCodes } from './routes/manifests/manifestNumbers'

/** A code or text on the start page, for visitors to scan or type. */
export interface DemoText {
  title: string
  text: string
}

/** Codes for the app's scanner, from all groups of routes. */
export const scanCodes: DemoText[] = [
  ...wasteAndFacilityLabels,
  ...batteryScanCodes,
  ...manifestScanCodes,
  ...unrecordedWasteLabels,
]

/** Texts to type on the screens that need no account. */
export const textsToType: DemoText[] = [
  { title: '在 R37 版的登录页点“非国家系统企业记录轨迹”，联单编号填', text: trackedNumber() },
  ...registrationTexts,
]
