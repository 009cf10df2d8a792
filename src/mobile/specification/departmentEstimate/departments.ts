import type { DepartmentClass } from '../../../records/departmentEstimate/checklist'
import type { DepartmentAssessment } from '../../../records/departmentEstimate/record'
import { reactive } from 'vue'
import { levelOf, levelsOf } from '../../../records/areas'
import { is } from '../../../records/codes'
import { createChecklist } from '../../../records/departmentEstimate/checklist'
import { restoreChecklist } from '../../../records/departmentEstimate/record'
import { storedAreas } from '../../../shell/codes'
import { $webhttp, path } from '../../../shell/http'
import { backPage } from '../../../shell/session'

const levels = ['', '省级管理部门', '市级管理部门', '区县管理部门']

export const levelName = (area: string) => levels[levelOf(area)]

/** A new checklist for a department; `null` if its province hasn't published one for the year. */
export async function loadChecklist(year: number, areaCode: string) {
  // The national department uses the checklist for provinces.
  const roleId = `ADMIN_ROLE-${3 + (levelOf(areaCode) || 1)}`
  const published = await $webhttp.post<{ result?: DepartmentClass[] | null } | null>('/tBasNationalStandardized/getClassfication', { year, roleId, areaCode })
  return published?.result?.length ? reactive(createChecklist(published.result)) : null
}

/** A stored assessment, in the checklist of its year. */
export async function loadAssessment({ pkId, years, areaCode }: DepartmentAssessment) {
  const checklist = await loadChecklist(years, areaCode)
  const record = await $webhttp.get<DepartmentAssessment>(path`/tStandardizedWorkgradeItem/${pkId!}`)
  if (checklist)
    restoreChecklist(checklist, record.assessdetailList)
  return { record, checklist }
}

/** The departments directly below one. For a municipality, these include its districts. */
export function departmentsBelow(home: string) {
  const [province, city] = levelsOf(home)
  const provinces = storedAreas()
  if (!province)
    return provinces
  const cities = provinces.find(({ value }) => is(value, province))?.children ?? []
  if (!city)
    return municipalities.includes(province) ? cities.flatMap(one => [one, ...one.children ?? []]) : cities
  return cities.find(({ value }) => is(value, city))?.children ?? []
}

const municipalities = ['110000', '120000', '310000', '500000']

export const toDepartments = () => backPage('departmentEstimate')
