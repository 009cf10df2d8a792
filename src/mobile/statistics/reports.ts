import type { User } from '../../shell/session'
import { levelOf } from '../../records/areas'
import { serverInfo } from '../../shell/settings'

const [province, city, county] = ['b.province_code', 'b.city_code', 'b.county_code']

/** The grouping and the filter of the report by area, for each level of the user's area. */
const groupings = [
  () => ({ col2: province, dm3: '', col1: province, dm2: '', dm1: '' }),
  (area: string) => ({ col2: city, dm3: area, col1: county, dm2: area, dm1: '' }),
  (area: string) => ({ col2: county, dm3: area, col1: county, dm2: area, dm1: '' }),
  (area: string) => ({ col2: county, dm3: '', col1: county, dm2: '', dm1: area }),
]

/** The reports by the name of their tab. Only the first takes its values in Base64. */
const reports: Record<string, (year: string, area: string) => string> = {
  按地区(year, area) {
    const values = { year, ...groupings[levelOf(area)](area) }
    return `reportId=eaa1171c-580e-4770-bb8b-2d98a89d9f1c&${Object.entries(values).map(([name, value]) => `${name}=${btoa(value)}`).join('&')}`
  },
  按行业: year => `reportId=517ec2e2-b384-4169-bc17-f6a45edd78e7&nd=${year}`,
  按废物类别: year => `reportId=2073b129-c08d-4f11-9d91-86da0ca7c42f&year=${year}`,
}

export const tabs = Object.keys(reports)

export function reportAddress(tab: string, year: string, token: string, { account, homeAddress }: User) {
  const encoded = tab === tabs[0] ? 'encode=true&' : ''
  return `${serverInfo.reportserver}token=${encodeURIComponent(token)}&${encoded}userName=${encodeURIComponent(account)}&${reports[tab](year, homeAddress)}`
}
