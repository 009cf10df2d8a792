import type { Checks } from './checks'
import type { Code } from './codes'
import dayjs from 'dayjs'
import { firstFailure } from './checks'
import { is } from './codes'
import { changeYearValue } from './dates'
import { isQuantity } from './quantities'

type Slot = 1 | 2 | 3

type Bills = { [field in `${'startDate' | 'endDate' | 'filelist'}${Slot}`]?: string | null }
  & { [reading in `${'startNum' | 'endNum'}${Slot}`]?: Code | null }
  & { [file in `file${Slot}`]?: { filePath?: string } | null }

/** The bills of one quarter, as the server keeps them. */
export interface EnergyQuarter extends Bills {
  years: string
  /** "1" to "4", at times as a number. */
  quarter: string | number
  /** "0" saved, "1" submitted. */
  status?: string
  submitDate?: string
}

const quarterNames = ['第一季度', '第二季度', '第三季度', '第四季度']

export const nameOf = ({ quarter }: EnergyQuarter) => quarterNames[Number(quarter) - 1]

/** The utilities, with the names of their bill and meter. */
export const utilities: { slot: Slot, bill: string, meter: string }[] = [
  { slot: 1, bill: '水源票据', meter: '水表' },
  { slot: 2, bill: '电能票据', meter: '电表' },
  { slot: 3, bill: '天然气票据', meter: '天然气' },
]

const fieldsOf = (slot: Slot) => [`startDate${slot}`, `endDate${slot}`, `startNum${slot}`, `endNum${slot}`, `filelist${slot}`] as const

export const isComplete = (quarter: EnergyQuarter, slot: Slot) => fieldsOf(slot).every(field => (quarter[field] ?? '') !== '')

/** A stored quarter, with its dates in the format in which they are picked and sent. */
export function readQuarter(quarter: EnergyQuarter): EnergyQuarter {
  const dates = utilities.flatMap(({ slot }) => [`startDate${slot}`, `endDate${slot}`] as const).filter(field => quarter[field])
  return { ...quarter, ...Object.fromEntries(dates.map(field => [field, changeYearValue(quarter[field])])) }
}

export const countCompleteBills = (quarter: EnergyQuarter) => utilities.filter(({ slot }) => isComplete(quarter, slot)).length

export const isSubmitted = ({ status }: EnergyQuarter) => is(status, 1)

/** Bills can be added only once their quarter has passed. */
export function hasPassed({ years, quarter }: EnergyQuarter, now = dayjs()) {
  return !!years && (Number(years) < now.year() || (Number(years) === now.year() && now.month() + 1 > 3 * Number(quarter)))
}

/** A partly filled quarter may be saved, but not with an invalid reading. */
export function problemOf(quarter: EnergyQuarter) {
  const isInvalid = (reading?: Code | null) => !!reading && !isQuantity(reading)
  return firstFailure(utilities.flatMap(({ slot, meter }): Checks => [
    [isInvalid(quarter[`startNum${slot}`]), `请填写正确的${meter}开始读数`],
    [isInvalid(quarter[`endNum${slot}`]), `请填写正确的${meter}结束读数`],
  ]))
}
