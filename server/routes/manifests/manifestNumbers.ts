import dayjs from 'dayjs'
import { transportCode } from '../../../src/records/scannedCodes'

interface Numbered {
  id: string
  /** The producer's county. */
  countrycode: string
  /** Left out when the seeded manifests are numbered. */
  createDate?: string
}

/** Stays the same over New Year, so that the seeded manifests fit the codes on the start page. */
const yearOfStart = dayjs().year()
const yearOf = ({ createDate }: Numbered) => createDate?.slice(0, 4) ?? yearOfStart
const serial = (id: string) => id.padStart(8, '0')

/** The province's number of a manifest. */
export const provincialNumber = (manifest: Numbered) => `${manifest.countrycode}${yearOf(manifest)}${serial(manifest.id)}`

/** The number that the national platform gives to a manifest when it accepts it. */
export const nationalNumber = (manifest: Numbered) => `${yearOf(manifest)}${manifest.countrycode}${serial(manifest.id)}`

/** The data in the QR code that a driver shows at the hand-over. */
const shownByDriver = { paperno: provincialNumber({ id: '20003', countrycode: '660101' }), yunitname: '丙运危险品运输有限公司', platenumbe: '青A3D021', drivertel: '13800010001' }

const finished = nationalNumber({ id: '20011', countrycode: '660101' })

/** Codes to scan: of manifests, of a hospital with waste to collect, and of a driver, which the producer scans. */
export const manifestScanCodes = [
  { title: '联单：甲城精密机械，待运输（司机马力）', text: JSON.stringify({ paperno: provincialNumber({ id: '20005', countrycode: '660101' }) }) },
  { title: '第一代界面，司机扫：甲城精密机械，待运输（司机马力）', text: provincialNumber({ id: '20005', countrycode: '660101' }) },
  { title: '第一代界面，运输单位扫：甲城精密机械，待派遣', text: `联单编号：${provincialNumber({ id: '20002', countrycode: '660101' })}` },
  { title: '医疗机构：甲城市人民医院', text: 'E4001' },
  { title: '司机的运输二维码：甲城精密机械，待出库', text: transportCode(shownByDriver) },
  { title: '国家联单：甲城精密机械，已办结（belmar 的异地仓库和 R37 的管理部门扫）', text: JSON.stringify({ paperno: finished, countryPlanNo: finished }) },
]
