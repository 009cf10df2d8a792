import type { Facts } from '../../../ui/card/facts'
import type { WasteInformation } from './wastes'
import { timeText } from '../../../records/dates'
import { inUnit } from '../../../records/quantities'
import { open } from '../../../shell/router'
import { scan } from '../../../ui/scan/scan'
import { wasteFacts } from './wastes'

export interface LabelledWaste extends Omit<WasteInformation, 'waste'> {
  weight: string
  createtime: string
}

export const labelFacts: Facts<LabelledWaste> = [
  ...wasteFacts,
  ['重量', 'weight', inUnit('吨')],
  ['产生时间', 'createtime', timeText],
]

/** Scans a waste's label and opens the screen that adds it to the pending storage entries. */
export async function showWasteInfo() {
  const wasteQrCode = await scan()
  if (wasteQrCode)
    open('qrWasteDetailInformationPage', { wasteQrCode })
}
