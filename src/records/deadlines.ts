import { changeDateValue, changeYearValue } from './dates'

const day = 24 * 60 * 60 * 1000

/** A date counts from midnight UTC, even if it came with the time 00:00:00; other times are local. NaN if there is none. */
const momentOf = (date?: string | number | null) => Date.parse(changeDateValue(date).replace(' 00:00:00', '').replace(' ', 'T'))

const daysBetween = (from: number, to: number) => Math.floor((to - from) / day)

/** Whole days until a deadline, -1 on the day itself. The day changes at local midnight, hours before midnight UTC. */
export function daysLeft(deadline?: string | number | null, now = Date.now()) {
  const today = Date.parse(changeYearValue(now))
  return daysBetween(now < today ? today + 1 : now, momentOf(deadline))
}

export interface DeadlineStatus {
  text: string
  isLate: boolean
}

/** The wording of each list. */
export const deadlineTexts = {
  problems: { today: '今天超期', late: (days: number) => `超期${days}天`, left: (days: number) => `剩余${days}天` },
  warnings: { today: '今日超期', late: (days: number) => `已超期${days}天`, left: (days: number) => `还剩${days}天超期` },
}

/** The days left until an open deadline, or the days since it passed. */
export function deadlineStatus(deadline: string | number | null | undefined, { today, late, left }: typeof deadlineTexts.problems, now = Date.now()): DeadlineStatus | undefined {
  const days = daysLeft(changeYearValue(deadline), now)
  if (Number.isNaN(days))
    return undefined
  if (days >= 0)
    return { text: left(days + 1), isLate: false }
  return { text: days === -1 ? today : late(-days - 1), isLate: true }
}

/** Whether something was done by its deadline, or how many days late. */
export function completionStatus(deadline?: string | number | null, done?: string | number | null): DeadlineStatus | undefined {
  const days = daysBetween(momentOf(deadline), momentOf(done))
  if (Number.isNaN(days))
    return undefined
  return days > 0 ? { text: `超期${days}天`, isLate: true } : { text: '未超期', isLate: false }
}
