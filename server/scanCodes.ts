import { scanCodes as wasteAndFacilityLabels } from './families/labels'
import { manifestScanCodes } from './families/manifestNumbers'
import { batteryScanCodes } from './families/roleHub'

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
]

/** To be typed into the app: a number to track, what a registration asks for. */
export const typedTexts: Offer[] = []
