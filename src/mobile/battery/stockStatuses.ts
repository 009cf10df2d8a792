/** How much of a batch has left its transfer point. The filter below has another name for the last status. */
export const stockStatuses: Record<string, string> = { 0: '未接收', 1: '未出库', 2: '部分出库', 3: '全部出库' }

export const stockStatusOptions = [
  { code: '1', value: '未出库' },
  { code: '2', value: '部分出库' },
  { code: '3', value: '已出库' },
]
