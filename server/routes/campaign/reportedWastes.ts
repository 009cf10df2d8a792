import type { ReportedWaste } from '../../../src/records/campaign/record'
import type { Call, RouteGroup } from '../../api'
import { refuse } from '../../api'
import { newId, table } from '../../db'
import { matches, requireFields } from '../../rows'
import { codesOfType } from '../../wasteCodes'
import { wasteCatalogue } from '../ledgers/wastes'
import { visibleEnterpriseIds } from './campaignRecords'

interface StoredWaste extends ReportedWaste {
  enterId: string
  years: number
  /** The method in words, where its code is "other". */
  technologyOttype?: string
}

const addedByHand = '手填'

/** The wastes that each enterprise utilises or disposes of on its own, with the method and the tonnes per year. */
const treated: Record<string, [wasteName: string, disposalType: string, number: string][]> = {
  E1001: [['废矿物油', 'R9', '12.6'], ['废液压油', 'R9', '3.2'], ['废切削液', 'D9', '38.5'], ['废酸洗液', 'D9', '21'], ['废活性炭', 'D10', '4.75'], ['废油漆桶', 'R15', '1.8']],
  E1002: [['电镀污泥', 'R4', '56'], ['含铬废液', 'D9', '84.3'], ['废镀槽滤芯', 'D10', '2.1'], ['废矿物油', 'R9', '1.5']],
  E1003: [['废机油', 'R9', '8.4']],
  E1004: [['废清洗溶剂', 'R2', '46.2'], ['涂料废渣', 'D10', '17.9']],
  E1005: [['浮选药剂包装桶', 'R15', '6']],
  E1007: [['含油污泥', 'D10', '320'], ['废催化剂', 'R8', '28.6']],
  E1008: [['废脱硝催化剂', 'R8', '41']],
  E1009: [['油漆漆渣', 'D10', '9.3']],
  E1010: [['含铜蚀刻废液', 'R4', '152']],
  E1011: [['含铅污泥', 'R4', '73.5']],
  E1012: [['抗生素菌渣', 'D10', '210']],
  E1013: [['炼钢除尘灰', 'C1', '1850'], ['炼钢除尘灰', 'R4', '640']],
}

/** The app shows last year's. This year's are for a server that runs over New Year. */
export const reportedWastes = table(({ seededAt }): StoredWaste[] => [seededAt.year() - 1, seededAt.year()].flatMap(years => Object.entries(treated)
  .flatMap(([enterId, lines]) => lines.map(([wasteName, disposalType, number]) => ({
    pkId: newId(),
    enterId,
    years,
    wasteName,
    wasteCode: wasteCatalogue.find(waste => waste.enterid === enterId && waste.wasteName === wasteName)!.wasteCode,
    disposalType,
    number,
  })))))

function wastesOfEnterprise(call: Call) {
  return reportedWastes(call.db)
    .filter(({ enterId, years }) => enterId === call.body.enterId && String(years) === String(call.body.years) && visibleEnterpriseIds(call).includes(enterId))
}

function list(call: Call) {
  const { disposalType, wasteType } = call.body
  return wastesOfEnterprise(call)
    .filter(waste => waste.disposalType === disposalType && matches(waste, call.body, 'wasteName', 'wasteCode'))
    .filter(({ wasteCode }) => !wasteType || wasteCode.split(',').some(code => `HW${code.slice(-2)}` === wasteType))
}

function save(call: Call) {
  const { db, body } = call
  requireFields(body, { wasteName: '废物名称不能为空！', wasteCode: '废物代码不能为空！', disposalType: '利用处置方式不能为空！', number: '利用处置量不能为空！' })
  if (!visibleEnterpriseIds(call).includes(body.enterId))
    refuse('没有找到该企业')
  const { wasteName, wasteCode, disposalType, enterId, years, number } = body
  const waste = { pkId: newId(), wasteName, wasteCode, disposalType, enterId, years: Number(years), number: String(number), dataFrom: addedByHand }
  reportedWastes(db).push(waste)
  return { pkId: waste.pkId }
}

function remove(call: Call) {
  const all = reportedWastes(call.db)
  const index = all.findIndex(({ pkId }) => pkId === call.body.pkId)
  if (index < 0)
    return
  const { dataFrom, enterId } = all[index]
  if (dataFrom !== addedByHand || !visibleEnterpriseIds(call).includes(enterId))
    refuse('企业申报的废物不能删除')
  all.splice(index, 1)
}

export const reportedWasteRoutes: RouteGroup = (business) => {
  business.list('/tuseDisposalInfo/pageReportWaste', list)
  business.post('/tuseDisposalInfo/getWasteCode', ({ body }) => codesOfType(body.wasteType, wasteCatalogue.map(({ wasteCode }) => wasteCode))
    .map(code => ({ value: code, label: code })))
  business.post('/tuseDisposalInfo/saveNewWaste', save)
  business.post('/tuseDisposalInfo/delNewWaste', remove)
}
