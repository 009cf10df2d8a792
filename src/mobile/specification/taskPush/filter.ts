import type { SearchFilter } from '../../../ui/list/searchFilter'
import { narrowestArea } from '../../../ui/field/area'
import { initParams } from '../../../ui/list/searchFilter'

type Options = { code: string | number, value: string }[]

const withAll = (...options: [code: string | number, value: string][]): Options => [['', '全部'], ...options].map(([code, value]) => ({ code, value: String(value) }))

/** The filters with a fixed set of options. */
export const chips = {
  qylx: { label: '类型', options: withAll([1, '重点产废单位'], [2, '经营单位'], [3, '其他产废单位']) },
  ifHave: { label: '是否存在整改问题', options: withAll([0, '存在'], [1, '不存在']) },
  evaluationResult: { label: '往年评估', options: withAll([1, '达标'], [2, '基本达标'], [3, '不达标']) },
  usedMethod: { label: '自建利用处置设施', options: withAll(['D10', '焚烧'], ['D1', '填埋'], ['other', '其他']) },
  ifPg: { label: '推送任务状态', options: withAll([1, '已评估'], [0, '未评估']) },
}

type Chip = keyof typeof chips

/** An industry as up to three nested classes. */
export interface Industry {
  hylb1: string
  hylb2: string
  hylb3: string
}

type PushFilter = SearchFilter & Record<Chip, string | number>

export const initialFilter = (): PushFilter => ({ ...initParams(), qylx: '', ifHave: '', evaluationResult: '', usedMethod: '', ifPg: '' })

/** Empty filters aren't sent, except the name. */
export function requestParams(filter: PushFilter, { hylb1, hylb2, hylb3 }: Industry) {
  const { dwmc, qylx, ifHave, evaluationResult, usedMethod, ifPg } = filter
  const filters = { qylx, ifHave, evaluationResult, usedMethod, ifPg, areaCode: narrowestArea(filter), hylb: hylb3 || hylb2 || hylb1 }
  return { dwmc, ...Object.fromEntries(Object.entries(filters).filter(([, value]) => value !== '')) }
}
