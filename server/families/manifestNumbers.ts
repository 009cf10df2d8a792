import dayjs from 'dayjs'

interface Numbered {
  id: string
  /** The producer's county. */
  countrycode: string
  createDate: string
}

/** The province's number of a manifest. */
export function provincialNumber({ id, countrycode, createDate }: Numbered) {
  return `${countrycode}${dayjs(createDate).format('YYYYMMDD')}${id.slice(-5)}`
}

/** What the national platform gives to a manifest that it has accepted. */
export function nationalNumber({ id, countrycode, createDate }: Numbered) {
  return `${dayjs(createDate).format('YYYY')}${countrycode}${id.padStart(8, '0')}`
}
