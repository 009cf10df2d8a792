import type { Facts } from '../../../ui/card/facts'
import { is } from '../../../records/codes'
import { industryPath, initProvince } from '../../../shell/codes'

/** The enterprise that files a plan, with its data as of that plan. */
export type PlanEnterprise = Record<string, string> & { memberList?: Record<string, string>[] }

const coordinates = ({ longitude, latitude }: PlanEnterprise) => `经度${longitude ?? ''}\n纬度${latitude ?? ''}`
const industry = ({ industryOne, industryTwo, industryThree, industryFour }: PlanEnterprise) => industryPath(industryOne, industryTwo, industryThree, industryFour)
const yesNoText = (flag: string) => is(flag, 1) ? '是' : '否'

export const oldFormEnterpriseFacts: Facts<PlanEnterprise> = [
  ['单位名称', 'unitName'],
  ['统一社会信用代码', 'organizationCode'],
  ['所在区域', ({ provinceCode, cityCode, countyCode }) => initProvince(provinceCode, cityCode, countyCode)],
  ['行业类别', industry],
  ['单位注册地址', 'regAddress'],
  ['生产设施地址', 'facilitiesAddress'],
  ['设施经纬度', coordinates],
  ['总投资(万元)', 'totalInvestment'],
  ['年产值(万元)', 'yearTotal'],
  ['占地面积(m²)', 'area'],
  ['职工人数(人)', 'staffNum'],
]

export const contacts: Facts<PlanEnterprise> = [
  ['法定代表人', 'legalPerson'],
  ['环保部负责人', 'leader'],
  ['联系人', 'linkMan'],
  ['联系人手机', 'linkManPhone'],
  ['传真电话', 'fax'],
  ['邮编', 'zipCode'],
  ['电子邮箱', 'email'],
  ['网站地址', 'webUrl'],
]

export const members: Facts<Record<string, string>> = [
  ['部门', 'management'],
  ['部门负责人', 'manageLeader'],
  ['废物管理负责人', 'wasteManager'],
  ['技术部门负责人', 'techLeader'],
  ['负责人文化程度', 'education'],
]

export const rules: Facts<PlanEnterprise> = [
  ['管理制度', ({ manageSystem }) => yesNoText(manageSystem)],
  ['岗位责任制度', ({ responsibilitySystem }) => yesNoText(responsibilitySystem)],
  ['安全操作规程', ({ operatingProcedures }) => yesNoText(operatingProcedures)],
  ['管理台账', ({ manageLedger }) => yesNoText(manageLedger)],
  ['培训制度', ({ trainingSystem }) => yesNoText(trainingSystem)],
  ['意外事故防范措施和应急预案', ({ contingencyPlan }) => yesNoText(contingencyPlan)],
]

export const newFormEnterpriseFacts: Facts<PlanEnterprise> = [
  ['单位名称', 'unitName'],
  ['统一社会信用代码', 'organizationCode'],
  ['所在区域', ({ provinceCode, cityCode, countyCode }) => initProvince(provinceCode, cityCode, countyCode)],
  ['注册地址', 'regAddress'],
  ['生产经营行政区划', ({ registerProvince, registerCity, registerCounty }) => initProvince(registerProvince, registerCity, registerCounty)],
  ['生产经营场所地址', 'facilitiesAddress'],
  ['行业类别', industry],
  ['生产设施地址', 'facilitiesAddress'],
  ['生产经营场所经纬度', coordinates],
  ['管理类别', 'manageType', 'gllb'],
  ['法定代表人', 'legalPerson'],
  ['联系电话', 'legalPersonTel'],
  ['危险废物环境管理技术负责人', 'leader'],
  ['技术负责人联系手机', 'linkManTel'],
  ['是否有环境影响评价审批文件', 'eia', 'sf'],
  ['环境影响评价审批文件文号或备案编号', 'eiaNo'],
  ['是否有排污许可证或是否进行排污登记', 'sdp', 'sf'],
  ['排污许可证证书编号或排污登记表编号', 'sdpNo'],
]
