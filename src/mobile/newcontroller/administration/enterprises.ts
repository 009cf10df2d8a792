import type { Facts } from '../../../ui/card/facts'
import { changeYearValue } from '../../../records/dates'
import { inUnit } from '../../../records/quantities'

export interface EnterpriseRow {
  enterid: string
  /** "1" producer, "2" transport unit, else an operator. */
  enterflag: string
  unitname: string
  szqy: string
  dwdz: string
  lxr: string
  lxdh: string
}

export const enterpriseKinds = [
  { code: '1', value: '产废单位' },
  { code: '2', value: '运输单位' },
  { code: '3', value: '经营单位' },
]

export const kindOf = ({ enterflag }: EnterpriseRow) => enterpriseKinds.find(({ code }) => code === String(enterflag)) ?? enterpriseKinds[2]

export const detailOf = (row: EnterpriseRow) => ({ 1: 'CFenterpriseInformation', 2: 'YSenterpriseInformation' })[kindOf(row).code] ?? 'CZenterpriseInformation'

/** A transfer plan that a producer filed. Here, `paperno` is the plan's number. */
export interface TransferFiling {
  paperno: string
  cunitname: string
  junitname: string
  ksrq: string
  jsrq: string
  jhzyl: string
}

export const filingFacts: Facts<TransferFiling> = [
  ['经营单位', 'junitname'],
  ['开始日期', 'ksrq', changeYearValue],
  ['结束日期', 'jsrq', changeYearValue],
  ['计划转移量', 'jhzyl', inUnit('吨')],
]

export const placeFacts: Facts<Pick<EnterpriseRow, 'szqy' | 'dwdz' | 'lxr' | 'lxdh'>> = [
  ['所在区域', 'szqy'],
  ['单位地址', 'dwdz'],
  ['联系人', 'lxr'],
  ['联系电话', 'lxdh'],
]

/** The kinds of enterprise pages: the request path and its field for the id, the list that leads to the page, and the facts that only this kind has. */
export const enterprisePages: Record<string, { path: string, key: string, list: string, facts: Facts<any> }> = {
  producer: {
    path: 'getCFEnterpriseInformation',
    key: 'enterid',
    list: 'enterpriseInformation',
    facts: [['危险废物种类', 'fwzl', inUnit('种')], ['当前库存量', 'kcl', inUnit('吨')]],
  },
  carrier: {
    path: 'getYSEnterpriseInformation',
    key: 'enterid',
    list: 'enterpriseInformation',
    facts: [['车辆', 'cls', inUnit('辆')], ['司机', 'sjs', inUnit('人')], ['押运员', 'yyrs', inUnit('人')]],
  },
  operator: {
    path: 'getCZEnterpriseInformation',
    key: 'enterid',
    list: 'enterpriseInformation',
    facts: [['许可证编号', 'xkzbh'], ['许可证有效期至', 'yxq', changeYearValue]],
  },
  filing: {
    path: 'getBaEnterpriseInformation',
    key: 'paperno',
    list: 'transferRecord',
    facts: [['备案编号', 'paperno'], ...filingFacts],
  },
}
