import type { EnterpriseKind } from '../../records/businessEstimate/checklist'
import type { UploadedFile } from '../../records/files'
import type { EnterpriseRow } from './enterprises'
import dayjs from 'dayjs'
import { firstFailure } from '../../records/checks'
import { numbersToStrings } from '../../records/codes'
import { industryLabels } from '../../shell/codes'
import { $webhttp } from '../../shell/http'
import { busy, message } from '../../shell/layers'
import { open } from '../../shell/router'
import { areaNamesOf } from './enterprises'

/** An enterprise's basic information for one year of the assessment. */
export interface BasicInformation extends EnterpriseKind {
  pkId: string
  enterId: string
  years: string | number
  zzjgdm: string
  dwmc: string
  enterName?: string
  hylb: string
  adress: string
  dwdz: string
  /** The area code, under two names. */
  dwszqx: string
  homeAddress?: string
  enterLgn: string | number
  enterLat: string | number
  utilizeMethod?: string
  utilizeCapacity?: string
  disposalMethod?: string
  disposalCapacity?: string
  fileList: UploadedFile[]
  createDate?: string
}

/** A row of the enterprise list, the basic information of a year, or an assessment. Each has the enterprise's name and area in other fields. */
export type EnterpriseLike = Partial<EnterpriseRow & BasicInformation> & { enterId: string, name?: string, qhdm?: string }

/** This year's basic information, and the enterprise's identity. Without this year's information, the identity may have to come from the year of `subject`. */
export async function informationOf(subject: EnterpriseLike) {
  const { enterId, dwdz, years } = subject
  const fetchInfo = async (year: string | number) => numbersToStrings(await $webhttp.post<BasicInformation | null>('/tStandardizedAssessmentEnterpriseController/list', { enterId, years: year }))
  const currentInfo = await fetchInfo(dayjs().year())
  const earlier = !currentInfo && !dwdz && years ? await fetchInfo(years) : null
  return { currentInfo, identity: identityOf(subject, currentInfo ?? earlier) }
}

/** Identifies the enterprise. What the subject lacks is taken from the stored information. */
export function identityOf(subject: EnterpriseLike, stored?: Partial<BasicInformation> | null) {
  const area = subject.homeAddress || subject.dwszqx || subject.qhdm || stored?.homeAddress || stored?.dwszqx || ''
  return {
    enterId: subject.enterId,
    dwmc: subject.dwmc || subject.enterName || subject.name || stored?.dwmc || '',
    zzjgdm: subject.zzjgdm || stored?.zzjgdm || '',
    hylb: subject.hylb || stored?.hylb || '',
    adress: areaNamesOf(subject).join('') || subject.adress || stored?.adress || '',
    dwdz: subject.dwdz || stored?.dwdz || '',
    dwszqx: area,
    homeAddress: area,
  }
}

/** The lengths of industry codes, from the widest class to the narrowest. */
const lengths = [1, 3, 4, 5]

export function industryLabel(code = '') {
  const levels = Math.max(1, lengths.indexOf(code.length) + 1)
  return industryLabels(...lengths.slice(0, levels).map(length => code.slice(0, length))).at(-1) ?? ''
}

export function faultOf({ qylx, enterLgn, enterLat, utilizeHave, disposalHave, fileList }: BasicInformation) {
  return firstFailure([
    [!qylx, '企业类型不能为空！'],
    [!enterLgn, '经度不能为空！'],
    [!enterLat, '纬度不能为空！'],
    [!utilizeHave, '请选择自建危险废物利用设施！'],
    [!disposalHave, '请选择自建危险废物处置设施！'],
    [!fileList.length, '请上传单位门口照片！'],
  ])
}

export const infoRequiredText = '请提交完企业基本信息后再进行规范化评估！'

export async function getStandizedEnterInfo(enterId: string) {
  return await $webhttp.post<BasicInformation | null>('/tBasNationalStandardized/getStandizedEnterInfo', { enterId, years: dayjs().year() }) ?? null
}

/** Opens the assessments if the kind of enterprise is known, because the checklist depends on it. */
export async function toRecordList(subject: EnterpriseLike, leave = (go: () => void) => go()) {
  const stored = await busy('加载中', getStandizedEnterInfo(subject.enterId))
  if (!stored?.qylx)
    return message(infoRequiredText, { isNote: true })
  leave(() => open('businessEstimateStandDetail', { data: subject }, { motion: 'none', replace: true }))
}

export const lastYear = () => dayjs().year() - 1
