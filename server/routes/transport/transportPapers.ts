import type { Database } from '../../db'
import type { Driver, Escort, Trailer } from './transport'
import { changeYearValue } from '../../../src/records/dates'
import { drawLicence, drawLorry } from '../../drawings'
import { fileOf, sampleImage } from '../accounts/uploads'

/** Each document as it was uploaded, or a drawn one if there is no upload. */
function papers(db: Database, owner: string, ids: string | undefined, drawn: Record<string, Record<string, string>>) {
  const uploaded = (ids ?? '').split(',').map(id => fileOf(db, id))
  return Object.entries(drawn).map(([title, facts], index) => uploaded[index] ?? sampleImage(db, `${owner}${title}`, `${title}.svg`, drawLicence(title, facts)))
}

export function driverPapers(db: Database, { pkId, drivername, licenseNumber, dlicensetype, driverovertime, upfileId, dangerLicenseNumber, dangerLicenseEnd }: Driver) {
  const validUntil = (day: string | null) => ({ 有效期至: changeYearValue(day) })
  return {
    file: papers(db, pkId, upfileId, {
      机动车驾驶证: { 姓名: drivername, 证号: licenseNumber, 准驾车型: dlicensetype, ...validUntil(driverovertime) },
      机动车驾驶证副页: { 姓名: drivername, 档案编号: dangerLicenseNumber },
    }),
    file1: upfileId ? [] : papers(db, pkId, '', { 道路危险货物运输从业资格证: { 姓名: drivername, 证号: dangerLicenseNumber, ...validUntil(dangerLicenseEnd) } }),
  }
}

export function escortPapers(db: Database, { pkId, escortname, escortNumber, licenseTime, upfile }: Escort) {
  return { file: papers(db, pkId, upfile, { 押运员从业资格证: { 姓名: escortname, 证号: escortNumber, 有效期至: changeYearValue(licenseTime) } }) }
}

const views = { file3: '车头正面', file5: '左侧正面', file6: '右侧正面', file7: '车尾正面', file8: '左前45度' }

/** The dates, documents and photos of a vehicle that only the register shows. */
export function vehiclePapers(db: Database, { id, platenumbe, owner, tranlicense, validdate }: Trailer) {
  const isLeased = owner.endsWith('车队')
  const photos = Object.entries(views).map(([field, view]) => [field, [sampleImage(db, `${id}${view}`, `${view}.svg`, drawLorry(view, platenumbe))]])
  return {
    discardtime: '2034-05-31 00:00:00',
    carsize: '8990*2500*3800',
    licenceissuing: '甲城市交通运输局',
    validdatepublish: tranlicense && '2021-06-01 00:00:00',
    lastValiddate: tranlicense && '2025-05-31 00:00:00',
    driveLicensePublish: '2019-06-12 00:00:00',
    driveLicenseEnd: '2031-06-30 00:00:00',
    lastDriveLicenseEnd: '2025-06-30 00:00:00',
    leaseValidBegin: isLeased ? '2025-01-01 00:00:00' : null,
    leaseValidEnd: isLeased ? '2027-12-31 00:00:00' : null,
    leaseValidFileList: isLeased ? papers(db, id, '', { 车辆租赁协议: { 出租方: owner.slice(0, 8), 车辆号牌: platenumbe } }) : [],
    file1: tranlicense ? papers(db, id, '', { 道路运输证: { 车辆号牌: platenumbe, 证号: tranlicense.slice(-9), 有效期至: changeYearValue(validdate) } }) : [],
    file4: papers(db, id, '', { 机动车行驶证: { 车辆号牌: platenumbe, 检验有效期至: '2031-06-30' } }),
    ...Object.fromEntries(photos),
  }
}
