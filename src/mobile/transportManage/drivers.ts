import type { Driver } from '../../records/dispatch'
import { firstFailure } from '../../records/checks'

/** The drivers with exactly this name; if there are none, all drivers, with the best matches first. */
export function searchDriver(drivers: Driver[], name: string, bestMatches: Driver[]) {
  const exactMatches = drivers.filter(({ drivername }) => name && drivername === name)
  return exactMatches.length ? exactMatches : [...new Set([...bestMatches, ...drivers])]
}

export const licenceClasses = ['A1', 'A2', 'A3', 'B1', 'B2', 'C1', 'C2', 'C3', 'D'].map(name => ({ code: name, value: name }))

export function newDriver() {
  return {
    drivername: '',
    drivertel: '',
    driverno: '',
    licenseNumber: '',
    dlicensetype: '',
    dlicensetypeList: [] as string[],
    driverfirsttime: '',
    driverovertime: '',
    upfileId: '',
    dangerLicenseNumber: '',
    dangerLicenseStart: null as string | null,
    dangerLicenseEnd: null as string | null,
    goodsLicenseStart: null as string | null,
    goodsLicenseEnd: null as string | null,
    goodsTran: '',
  }
}

/** Only a new driver needs both pictures of the driving licence. */
export function problemOf({ drivername, licenseNumber, dlicensetypeList, driverfirsttime, driverovertime }: ReturnType<typeof newDriver>, pictures: string[], isNew: boolean) {
  return firstFailure([
    [!drivername, '请填写司机姓名'],
    [!licenseNumber, '请填写驾驶证号'],
    [!dlicensetypeList.length, '请选择准驾车型'],
    [!driverfirsttime, '请选择驾驶证有效期开始时间'],
    [!driverovertime, '请选择驾驶证有效期结束时间'],
    [driverovertime <= driverfirsttime, '驾驶证有效期结束时间应大于开始时间'],
    [isNew && !pictures.every(Boolean), '请上传附件'],
  ])
}
