import type { User } from '../../../shell/session'
import { levelOf } from '../../../records/areas'

const levels = ['provinceCode', 'cityCode', 'countyCode']

/** The initial filter in belmar: the permits that wait for the user's office. */
const waiting: Record<string, object> = {
  provinceCode: { licenseStatus: '4', cerbasetype: '1' },
  cityCode: { licenseStatus: '1', cerbasetype: '1' },
}

/** The initial request of the permit list: the permits in the user's own area. */
export function permitQuery({ homeAddress }: Pick<User, 'homeAddress'>, onlyWaiting: boolean) {
  const level = levels[levelOf(homeAddress ?? '') - 1]
  return {
    areaCode: homeAddress,
    provinceCode: '',
    cityCode: '',
    countyCode: '',
    unitName: '',
    licenseNo: '',
    licenseStatus: '',
    cerbasetype: '',
    bussUnitType: '',
    bussUnitTypeArray: '',
    isEnable: '',
    licenseType: '',
    method: '',
    typeName: '',
    validBeginDate: '',
    validEndDate: '',
    wasteCode: '',
    ...level && { [level]: homeAddress },
    ...onlyWaiting && waiting[level],
  }
}
