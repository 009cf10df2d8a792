import { registrationTexts } from './families/accounts/registration'
import { batteryScanCodes } from './families/batteries/batteryLabels'
import { scanCodes as wasteAndFacilityLabels } from './families/ledgers/labels'
import { trackedNumber } from './families/manifests/locationService'
import { manifestScanCodes } from './families/manifests/manifestNumbers'
import { waitingLabels } from './families/older/labels'

/** A code or text on the start page, for visitors to scan or type. */
export interface Offer {
  title: string
  text: string
}

/** Codes for the app's scanner; a family that has its own adds them here. */
export const scanCodes: Offer[] = [
  ...wasteAndFacilityLabels,
  ...batteryScanCodes,
  ...manifestScanCodes,
  ...waitingLabels,
]

/** Texts to type on the screens that need no account. */
export const typedTexts: Offer[] = [
  { title: '在 R37 版的登录页点“非国家系统企业记录轨迹”，联单编号填', text: trackedNumber() },
  ...registrationTexts,
]
