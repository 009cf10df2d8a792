import type { Code } from '../../records/codes'
import type { Edition } from '../../records/editions'
import { multiply, toDecimalString } from '../../records/quantities'
import { AppType } from '../../shell/settings'

/** Whether the received quantity must be close to the one that was handed over. */
export const hasTolerance = (edition: Edition) => edition === AppType.DUNMAR || edition === AppType.MORVEK

/** The least and the most that may arrive, in percent of what was handed over, for quantities of up to `upTo` tonnes. */
const bands = [
  { upTo: 1, least: 80, most: 600 },
  { upTo: 3, least: 90, most: 200 },
  { upTo: Infinity, least: 90, most: 150 },
]

/** Why a received quantity is too far from the one handed over. Values that aren't numbers are ignored. The text says "吨" for barrels, too. */
export function toleranceProblem(handedOver: Code | undefined, received: Code | undefined) {
  const [sent, arrived] = [handedOver, received].map(quantity => Number.parseFloat(String(quantity)))
  const band = bands.find(({ upTo }) => sent <= upTo)
  if (!band)
    return
  const [least, most] = [band.least, band.most].map(percent => multiply(handedOver, percent, 0.01))
  if (arrived < least || arrived > most)
    return `接收量不能少于移出量的${band.least}%，不能多于移出量的${band.most}%；移出量${handedOver}吨，接收量范围：${toDecimalString(least)} ~ ${toDecimalString(most)}`
}
