import type { LinkedWaste, ReportedWaste } from '../../records/campaign/record'
import dayjs from 'dayjs'
import { watch } from 'vue'
import { firstFailure } from '../../records/checks'
import { $webhttp } from '../../shell/http'
import { useQuery } from '../../ui/page/useQuery'

/** The latest reported wastes are those of the previous year. */
export const reportedYear = () => dayjs().year() - 1

export const addedByHand = '手填'

export interface WasteFilter {
  wasteName: string
  wasteType: string
  wasteCode: string
}

export const emptyFilter = (): WasteFilter => ({ wasteName: '', wasteType: '', wasteCode: '' })

export const isFiltered = ({ wasteName, wasteType, wasteCode }: WasteFilter) => !!(wasteName || wasteType || wasteCode)

export const toLinkedWaste = ({ pkId, wasteName, wasteCode, number, disposalType }: ReportedWaste): LinkedWaste => ({ wasteName, wasteCode, number, wasteId: pkId, disposalType })

export const toReportedWaste = ({ wasteId, ...waste }: LinkedWaste): ReportedWaste => ({ ...waste, pkId: wasteId })

/** The waste codes of the selected category. */
export function wasteCodesOf(selectedType: () => string) {
  const codes = useQuery(async () => {
    const wasteType = selectedType()
    return wasteType ? await $webhttp.post<{ value: string, label: string }[]>('/tuseDisposalInfo/getWasteCode', { wasteType }) : []
  }, { once: true })
  watch(selectedType, codes.reload)
  return codes
}

interface NewWaste {
  wasteName: string
  wasteType: string
  wasteCode: string
  disposalType: string
  number: string
}

const isNumber = (text: string) => /^\+?(?:0|[1-9]\d*)(?:\.\d+)?$/.test(text)

export function faultOfWaste({ wasteName, wasteCode, disposalType, number }: NewWaste) {
  return firstFailure([
    [!wasteName, '废物名称不能为空！'],
    [!wasteCode, '废物代码不能为空！'],
    [!disposalType, '利用处置方式不能为空！'],
    [!number, '利用处置量不能为空！'],
    [!isNumber(number), '利用处置量只能添加数字！'],
  ])
}

export function isSameWaste(one: NewWaste, other: ReportedWaste) {
  return one.wasteName === other.wasteName
    && one.wasteCode === other.wasteCode
    && one.disposalType === other.disposalType
    && Number(one.number) === Number(other.number)
}
