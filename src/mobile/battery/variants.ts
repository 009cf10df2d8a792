/** An outlet's screens exist in a national and a regional version, which differ in these values. */
const national = {
  home: 'rolepage',
  list: 'toAccountListToqa',
  editor: 'toEditBatteryToqa',
  view: 'toViewBatteryToqa',
  shipments: 'toBatterySurplusToqa',
  stock: 'gatherInboundSurplusAddToqa',
  /** A line can be changed after it was added. */
  canEditLines: false,
  newLineFields: { isAdd: 'isAdd', sysSource: 'APP' },
  /** Marks a changed batch as coming from the app; only the national version does. */
  updateFields: { sysSource: 'APP' },
  emptyMessage: '请添加电池信息后再保存',
  /** Fixed filter values for the stock. */
  stockQuery: { status: '1' },
  /** The outlet sends to a transfer point of its choice, not to the one that it is bound to. */
  canChooseTransferPoint: true,
}

const regional: typeof national = {
  home: 'toBatteryUnit',
  list: 'toAccountList',
  editor: 'toEditBattery',
  view: 'toViewBattery',
  shipments: 'toBatterySurplus',
  stock: 'gatherInboundSurplusAdd',
  canEditLines: true,
  newLineFields: { isAdd: 'isAdd' } as typeof national.newLineFields,
  updateFields: {} as typeof national.updateFields,
  emptyMessage: '请添加电池',
  stockQuery: {} as typeof national.stockQuery,
  canChooseTransferPoint: false,
}

export const variants = { Toqa: national, New: regional }

export type VariantName = keyof typeof variants
