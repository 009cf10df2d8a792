import dayjs from 'dayjs'

/** Records keep times as texts of this form, and compare them as texts. */
export const timeForm = 'YYYY-MM-DD HH:mm:ss'
export const dateForm = 'YYYY-MM-DD'

export const now = () => dayjs().format(timeForm)

export const today = () => dayjs().format(dateForm)

/** The same day of the month before. A day that month lacks runs on into the next: of 31 March it is 2 or 3 March. */
export function getDate() {
  const day = new Date()
  day.setMonth(day.getMonth() - 1)
  return dayjs(day).format(dateForm)
}

/** A server's time, in milliseconds (as a number or a text) or as a date-time with or without a fraction, in the form of the records. */
export function changeDateValue(value?: string | number | null) {
  const time = dayjs(/^\d{12,}$/.test(String(value)) ? Number(value) : value || null)
  return time.isValid() ? time.format(timeForm) : String(value ?? '')
}

/** Now, as far as a phone whose clock is late can tell: never before what has happened. */
export const nowAfter = (earlier?: string | null) => [now(), changeDateValue(earlier)].sort().at(-1)!

/** A time or a date as the records write it, in whatever form it came. A date in milliseconds is its midnight. */
export function timeText(value?: string | number | null) {
  return /^\d{12,}$|\dT\d|:\d\d\.\d+$/.test(String(value)) ? changeDateValue(value).replace(' 00:00:00', '') : String(value ?? '')
}

/** The date of a time. */
export const changeYearValue = (value?: string | number | null) => timeText(value).split(' ')[0]

/** A licence is valid through its last day, or for good when it names none. */
export const isExpired = (lastDay?: string | number | null) => !!lastDay && changeYearValue(lastDay) < today()

/** A date-time without its seconds. */
export const changeDateValueSS = (value?: string | number | null) => timeText(value).split(':').slice(0, 2).join(':')

/** A date-time that never breaks between its date and its time. */
export const dateFormat = (value?: string | number | null) => changeDateValue(value).replace(' ', '\u00A0')

/** What a year is chosen from. */
export const yearsSince = (first: number) => Array.from({ length: dayjs().year() - first + 1 }, (_, index) => String(first + index)).map(year => ({ code: year, value: year }))
