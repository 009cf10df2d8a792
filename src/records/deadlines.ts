import dayjs from 'dayjs'
import { dateForm } from './dates'

const day = 24 * 60 * 60 * 1000

/** Whole days from one moment to another, rounded down. A date stands for its beginning in UTC; without one there is no answer. */
const daysBetween = (from: string | number, to: string | number) => Math.floor((new Date(to).getTime() - new Date(from).getTime()) / day)

/** Whole days until a deadline; its own day is -1. A day begins at midnight here, hours before it does in UTC. */
export function daysLeft(deadline: string | number, now = Date.now()) {
  const today = Date.parse(dayjs(now).format(dateForm))
  return daysBetween(now < today ? today + 1 : now, deadline)
}

export interface Mark {
  text: string
  isLate: boolean
}

/** How each list tells it. */
export const deadlineTexts = {
  problems: { today: '今天超期', late: (days: number) => `超期${days}天`, left: (days: number) => `剩余${days}天` },
  warnings: { today: '今日超期', late: (days: number) => `已超期${days}天`, left: (days: number) => `还剩${days}天超期` },
}

/** How the deadline of what isn't done yet stands now. */
export function deadlineMark(deadline: string | null | undefined, { today, late, left }: typeof deadlineTexts.problems, now = Date.now()): Mark | undefined {
  const days = daysLeft(deadline || Number.NaN, now)
  if (Number.isNaN(days))
    return undefined
  if (days >= 0)
    return { text: left(days + 1), isLate: false }
  return { text: days === -1 ? today : late(-days - 1), isLate: true }
}

/** How the deadline was kept by what is done. */
export function completionMark(deadline: string | null | undefined, done: string | null | undefined): Mark | undefined {
  const days = daysBetween(deadline || Number.NaN, done || Number.NaN)
  if (Number.isNaN(days))
    return undefined
  return days > 0 ? { text: `超期${days}天`, isLate: true } : { text: '未超期', isLate: false }
}
