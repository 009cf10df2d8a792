import { changeYearValue } from './dates'

const day = 24 * 60 * 60 * 1000

/** A date stands for its beginning in UTC, in whatever form it came; without one there is no answer. */
const beginningOf = (date?: string | number | null) => Date.parse(changeYearValue(date))

/** Whole days until a deadline; its own day is -1. A day begins at midnight here, hours before it does in UTC. */
export function daysLeft(deadline?: string | number | null, now = Date.now()) {
  const today = beginningOf(now)
  return Math.floor((beginningOf(deadline) - (now < today ? today + 1 : now)) / day)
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
export function deadlineMark(deadline: string | number | null | undefined, { today, late, left }: typeof deadlineTexts.problems, now = Date.now()): Mark | undefined {
  const days = daysLeft(deadline, now)
  if (Number.isNaN(days))
    return undefined
  if (days >= 0)
    return { text: left(days + 1), isLate: false }
  return { text: days === -1 ? today : late(-days - 1), isLate: true }
}

/** How the deadline was kept by what is done. */
export function completionMark(deadline?: string | number | null, done?: string | number | null): Mark | undefined {
  const days = (beginningOf(done) - beginningOf(deadline)) / day
  if (Number.isNaN(days))
    return undefined
  return days > 0 ? { text: `超期${days}天`, isLate: true } : { text: '未超期', isLate: false }
}
