import dayjs from 'dayjs'

interface Numbered {
  id: string
  /** The producer's county. */
  countrycode: string
}

const year = () => dayjs().year()
const serial = (id: string) => id.padStart(8, '0')

/** The province's number of a manifest. */
export const provincialNumber = ({ id, countrycode }: Numbered) => `${countrycode}${year()}${serial(id)}`

/** What the national platform gives to a manifest that it has accepted. */
export const nationalNumber = ({ id, countrycode }: Numbered) => `${year()}${countrycode}${serial(id)}`

/** What drivers can scan: the code of a manifest that waits for one of them, and that of a hospital with waste to fetch. */
export const manifestScanCodes = [
  { title: '联单：甲城精密机械，待运输（司机马力）', text: JSON.stringify({ paperno: provincialNumber({ id: '20005', countrycode: '660101' }) }) },
  { title: '医疗机构：甲城市人民医院', text: 'E4001' },
]
