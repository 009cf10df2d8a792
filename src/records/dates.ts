import dayjs from 'dayjs'

/** Times are stored as strings in this format, and compared as strings. */
export const dateTimePattern = 'YYYY-MM-DD HH:mm:ss'
export const datePattern = 'YYYY-MM-DD'

export const now = () => dayjs().format(dateTimePattern)

export const today = () => dayjs().format(datePattern)

/** The same day last month. If that month is too short, the date runs over into the next: on 31 March it is 2 or 3 March. */
export function getDate() {
  const day = new Date()
  day.setMonth(day.getMonth() - 1)
  return dayjs(day).format(datePattern)
}

/** Converts a server's time to `dateTimePattern`, from milliseconds (number or string) or from a date-time with or without a fraction. */
export function changeDateValue(value?: string | number | null) {
  const time = dayjs(/^\d{12,}$/.test(String(value)) ? Number(value) : value || null)
  return time.isValid() ? time.format(dateTimePattern) : String(value ?? '')
}

/** The current time, or `earlier` if the phone's clock is behind it. */
export const nowAfter = (earlier?: string | null) => [now(), changeDateValue(earlier)].sort().at(-1)!

/** Converts a time or a date to the format of the records. Servers may send a date as its midnight in milliseconds. */
export function timeText(value?: string | number | null) {
  return /^\d{12,}$|\dT\d|:\d\d\.\d+$/.test(String(value)) ? changeDateValue(value).replace(' 00:00:00', '') : String(value ?? '')
}

/** The date of a time. */
export const changeYearValue = (value?: string | number | null) => timeText(value).split(' ')[0]

/** A licence is valid through its last day, or indefinitely if it has none. */
export const isExpired = (lastDay?: string | number | null) => !!lastDay && changeYearValue(lastDay) < today()

/** A date-time without its seconds. */
export const changeDateValueSS = (value?: string | number | null) => timeText(value).split(':').slice(0, 2).join(':')

/** A date-time that doesn't wrap between its date and its time. */
export const dateFormat = (value?: string | number | null) => changeDateValue(value).replace(' ', '\u00A0')

/** The options of a year picker, up to the current year. */
export const yearsSince = (first: number) => Array.from({ length: dayjs().year() - first + 1 }, (_, index) => String(first + index)).map(year => ({ code: year, value: year }))
