import { scanCodes as wasteAndFacilityLabels } from './families/labels'
import { manifestScanCodes } from './families/manifestNumbers'
import { batteryScanCodes } from './families/roleHub'

/** What the start page offers to the app's scanner; a family with codes of its own adds them here. */
export const scanCodes: { title: string, text: string }[] = [
  ...wasteAndFacilityLabels,
  ...batteryScanCodes,
  ...manifestScanCodes,
]
