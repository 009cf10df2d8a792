import type { Waste as BaseWaste } from '../../../src/records/waste'
import type { RouteGroup } from '../../api'
import type { Database } from '../../db'
import dayjs from 'dayjs'
import { barrels, matches, ownRows, tonnes } from '../../rows'

export interface Waste extends BaseWaste {
  enterid: string
  /** What it consists of. */
  situation: string
}

export const batteryCode = '900-052-31'

function waste(enterid: string, wasteName: string, wasteCode: string, physical: string, dangerousChar: string, situation: string, hazardousName: string, unit = tonnes): Omit<Waste, 'id' | 'years'> {
  return { enterid, wasteName, wasteCode, wasteType: `HW${wasteCode.slice(-2)}`, waste: '危险废物', physical, dangerousChar, situation, hazardousName, unit }
}

/** Hospitals and their transfer stations have the same wastes. */
function medicalWastes(enterid: string) {
  return [
    waste(enterid, '感染性废物', '841-001-01', 'S', 'In', '敷料、棉签、一次性用品', '病原体'),
    waste(enterid, '损伤性废物', '841-002-01', 'S', 'In', '针头、刀片、玻璃', '病原体'),
    waste(enterid, '药物性废物', '841-005-01', 'S', 'T', '过期药品', '抗生素、细胞毒性药物'),
  ].map(row => ({ ...row, waste: '医疗废物' }))
}

/** A long name, to see how the screens cope with it. */
export const rags = '数控加工中心设备维护与清洗过程中产生的沾染矿物油的废抹布、废手套及吸油毡'

/** What the enterprises produce, year after year. */
export const wasteCatalogue = [
  waste('E1001', '废矿物油', '900-249-08', 'L', 'T,I', '矿物油、水分、金属屑', '石油烃'),
  waste('E1001', '废切削液', '900-006-09', 'L', 'T', '乳化油、水、防锈剂', '石油烃、亚硝酸盐'),
  waste('E1001', rags, '900-041-49', 'S', 'T,In', '棉纱、矿物油', '石油烃'),
  waste('E1001', '废活性炭', '900-039-49', 'S', 'T', '活性炭、吸附的有机物', '苯系物'),
  waste('E1001', '废油漆桶', '900-041-49', 'S', 'T,In', '铁桶、残留油漆', '苯系物、重金属', barrels),
  waste('E1001', '废液压油', '900-218-08', 'L', 'T,I', '液压油、水分', '石油烃', barrels),
  waste('E1001', '废酸洗液', '336-064-17', 'L', 'T,C', '盐酸、氯化亚铁', '盐酸、重金属'),
  waste('E1002', '电镀污泥', '336-054-17', 'SS', 'T', '镍、铜的氢氧化物', '镍、铜'),
  waste('E1002', '含铬废液', '336-069-17', 'L', 'T', '铬酸、硫酸', '六价铬'),
  waste('E1002', '废镀槽滤芯', '336-058-17', 'S', 'T', '聚丙烯、镀液残渣', '铜、氰化物', barrels),
  waste('E1002', '废矿物油', '900-249-08', 'L', 'T,I', '矿物油、水分', '石油烃'),
  waste('E2001', '焚烧飞灰', '772-003-18', 'S', 'T', '氯盐、重金属氧化物', '铅、镉、二噁英'),
  waste('E2001', '废水处理污泥', '772-003-18', 'SS', 'T', '污泥、石灰', '重金属'),
  waste('E2001', '废包装桶', '900-041-49', 'S', 'T,In', '塑料桶、残留废液', '有机溶剂', barrels),
  waste('E2002', '含铅废渣', '384-004-31', 'S', 'T', '铅膏、硫酸铅', '铅'),
  waste('E2002', '废矿物油', '900-249-08', 'L', 'T,I', '矿物油、水分', '石油烃'),
  waste('E5002', '废铅蓄电池', batteryCode, 'S', 'T,C', '铅、硫酸、塑料', '铅、硫酸'),
  waste('E5002', '废铅蓄电池（破损）', batteryCode, 'S', 'T,C', '铅、硫酸、塑料', '铅、硫酸'),
  waste('E5005', '废铅蓄电池', batteryCode, 'S', 'T,C', '铅、硫酸、塑料', '铅、硫酸'),
  waste('E6001', '废矿物油', '900-249-08', 'L', 'T,I', '矿物油、水分', '石油烃'),
  waste('E6001', '废活性炭', '900-039-49', 'S', 'T', '活性炭、吸附的有机物', '苯系物'),
  waste('E6001', '废油漆桶', '900-041-49', 'S', 'T,In', '铁桶、残留油漆', '苯系物、重金属', barrels),
  waste('E1003', '废机油', '900-214-08', 'L', 'T,I', '机油、水分', '石油烃'),
  waste('E1003', '废铅蓄电池', batteryCode, 'S', 'T,C', '铅、硫酸、塑料', '铅、硫酸'),
  waste('E1004', '涂料废渣', '264-011-12', 'SS', 'T', '树脂、颜料', '苯系物、重金属'),
  waste('E1004', '废清洗溶剂', '900-402-06', 'L', 'T,I,R', '甲苯、二甲苯', '苯系物'),
  waste('E1005', '浮选药剂包装桶', '900-041-49', 'S', 'T,In', '铁桶、残留药剂', '黄药', barrels),
  waste('E1007', '含油污泥', '251-002-08', 'SS', 'T,I', '油泥、水分', '石油烃'),
  waste('E1007', '废催化剂', '251-016-50', 'S', 'T', '氧化铝、重金属', '镍、钒'),
  waste('E1008', '废脱硝催化剂', '772-007-50', 'S', 'T', '二氧化钛、五氧化二钒', '钒'),
  waste('E1009', '油漆漆渣', '900-252-12', 'SS', 'T,I', '漆渣、水分', '苯系物'),
  waste('E1010', '含铜蚀刻废液', '398-004-22', 'L', 'T', '氯化铜、盐酸', '铜'),
  waste('E1011', '含铅污泥', '384-004-31', 'SS', 'T', '铅膏、污泥', '铅'),
  waste('E1012', '抗生素菌渣', '271-002-02', 'SS', 'T', '菌丝、残留药物', '抗生素'),
  waste('E1013', '炼钢除尘灰', '312-001-23', 'S', 'T', '铁、锌氧化物', '锌、铅'),
  ...medicalWastes('E4001'),
  ...medicalWastes('E4002'),
  waste('E7001', '废油墨', '900-299-12', 'L', 'T', '油墨、稀释剂', '苯系物'),
  waste('E7001', '沾染油墨的废抹布', '900-041-49', 'S', 'T,In', '棉纱、油墨', '苯系物'),
]

export const idOfWaste = (row: typeof wasteCatalogue[number], year = dayjs().year()) => `W${year}${String(wasteCatalogue.indexOf(row) + 1).padStart(3, '0')}`

/** The id of the management plan that names an enterprise's wastes of a year. */
export const managementPlanOf = ({ enterid, years }: Pick<Waste, 'enterid' | 'years'>) => `GL${years}${enterid}`

/** This year's and last year's. They aren't stored, so that a server that runs over New Year has the new year's too. */
export const wastes: (db: Database) => Waste[] = () => [dayjs().year(), dayjs().year() - 1].flatMap(year => wasteCatalogue.map(row => ({
  ...row,
  id: idOfWaste(row, year),
  years: String(year),
})))

const isMedical = ({ wasteType }: Waste) => wasteType === 'HW01'

export const wasteRoutes: RouteGroup = (business) => {
  business.list('/commonwin', call => ownRows(wastes, call)
    .filter(row => matches(row, call.body, 'wasteName', 'years') && (call.body.roleFlag !== 'ylfw' || isMedical(row))))
  business.post('/tManageWaste/list', call => ownRows(wastes, call).filter(row => managementPlanOf(row) === call.body.manageId))
}
