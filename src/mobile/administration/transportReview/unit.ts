import type { Code } from '../../../records/codes'
import type { Enterprise } from '../../../records/enterprise'
import type { Facts } from '../../../ui/card/facts'
import { changeYearValue } from '../../../records/dates'
import { kindsOf } from '../../../records/enterprise'
import { industryPath, initProvince, valueCode } from '../../../shell/codes'

/** A transport unit in the register of enterprises. */
export interface TransportUnit extends Enterprise {
  yzbm: string
  lxrdzyx: string
  /** Kinds of transport company, joined by ",". */
  tranType?: string
  transQualification: string
  licenseTimeStart: string
  licenseTimeEnd: string
  /** What it may carry, joined by ",". */
  tranScope?: string
  /** "1": waits for its review. */
  approvalResult: string
}

/** The tabs of a unit: its own data, then what it has registered. */
export const unitTabs = {
  '企业信息\n录入': 'transportEnterInfo',
  '司机信息\n录入': 'transportDriverList',
  '车辆信息\n录入': 'transportCarList',
  '押运员信息\n录入': 'transportEscortList',
  '挂车信息\n录入': 'transportTrailList',
} as const

/** The classes of dangerous goods, followed by hazardous waste, ordinary goods and medical waste. */
const scopes: Record<string, string> = {
  1: '爆炸品',
  1.1: '具有整体爆炸危险的物质和物品，如高氯酸',
  1.2: '有进射危险，但无整体爆炸危险的物质和物品',
  1.3: '具有燃烧危险并有局部爆炸危险或局部进射危险或者两种危险都有，但无整体爆炸危险的物质和物品，如二亚硝基苯',
  1.4: '不呈现重大危险的物质和物品，如四唑并-1-乙酸',
  1.5: '有整体爆炸危险的非常不敏感物质',
  1.6: '无整体爆炸危险的极端不敏感物质',
  2: '压缩气体和液化气体',
  2.1: '易燃气体，如乙炔、丙烷、氢气、液化石油气、天然气、甲烷等',
  2.2: '非易燃无毒气体，如氧气、氮气、氩气、二氧化碳等',
  2.3: '毒性气体，如氯气、液氨、水煤气等',
  3: '易燃液体',
  4: '易燃固体、自燃物品和遇湿易燃物品',
  4.1: '易燃固体、自反应物质和固态退敏爆炸品，如硝化棉、硫磺、铝粉等',
  4.2: '易于自燃的物质，如保险粉等',
  4.3: '遇水放出易燃气体的物质，如金属钠、镁粉、镁铝粉、镁合金粉等',
  5: '氧化剂和有机过氧化物',
  5.1: '氧化性物质，如双氧水、高锰酸钾、漂白粉等',
  5.2: '有机过氧化物',
  6: '感染性物质',
  6.1: '毒性物质，如氰化钠、氰化钾、砒霜、硫酸铜、部分农药等',
  6.2: '感染性物质',
  7: '放射性物品',
  8: '腐蚀品',
  9: '杂类',
  10: '危险废物',
  11: '普通货物',
  12: '医疗废物',
}

const scopeOf = (codes: Code) => String(codes).split(',').map(code => `${scopes[code] ?? ''}/`).join('')

export const unitFacts: Facts<TransportUnit> = [
  ['单位名称', 'dwmc'],
  ['统一信用代码', 'tyshxydm'],
  ['邮政编码', 'yzbm'],
  ['行业分类', ({ hyfl1, hyfl2, hyfl3, hyfl4 }) => industryPath(hyfl1, hyfl2, hyfl3, hyfl4)],
  ['企业规模', 'qygm', 'qygm'],
  ['法定代表人', 'fddbr'],
  ['联系人', 'lxr'],
  ['联系人邮箱', 'lxrdzyx'],
  ['联系人手机', 'lxrsj'],
  ['企业地址', 'dwdz'],
  ['行政区划', ({ dwszsf, dwszcs, dwszqx }) => initProvince(dwszsf, dwszcs, dwszqx)],
]

export const licenceFacts: Facts<TransportUnit> = [
  ['企业类型', kindsOf],
  ['运输企业类型', 'tranType', (codes: Code) => String(codes).split(',').map(code => valueCode('goodsTranCompany', code)).join('、')],
  ['道路运输许可证号', 'transQualification'],
  ['道路运输许可证有效期', ({ licenseTimeStart, licenseTimeEnd }) => `${changeYearValue(licenseTimeStart)}至${changeYearValue(licenseTimeEnd)}`],
  ['经营范围', 'tranScope', scopeOf],
]
