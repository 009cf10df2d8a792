import { registrationTexts } from './families/accounts/registration'
import { batteryScanCodes } from './families/batteries/batteryLabels'
import { scanCodes as wasteAndFacilityLabels } from './families/ledgers/labels'
import { trackedNumber } from './families/manifests/locationService'
import { manifestScanCodes } from './families/manifests/manifestNumbers'
import { waitingLabels } from './families/older/labels'

/** What a family offers to the visitors of the start page. */
export interface Offer {
  title: string
  text: string
}

/** For the app's scanner; a family with codes of its own adds them here. */
export const scanCodes: Offer[] = [
  ...wasteAndFacilityLabels,
  ...batteryScanCodes,
  ...manifestScanCodes,
  ...waitingLabels,
]

/** To be typed where the app asks for no account. */
export const typedTexts: Offer[] = [
  { title: '在 R37 版的登录页点“非国家系统企业记录轨迹”，联单编号填', text: trackedNumber() },
  ...registrationTexts,
]
