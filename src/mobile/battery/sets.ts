/** An outlet's screens exist in a national and a regional version, which differ in these values. */
const national = {
  home: 'rolepage',
  list: 'toAccountListToqa',
  editor: 'toEditBatteryToqa',
  view: 'toViewBatteryToqa',
  sends: 'toBatterySurplusToqa',
  stock: 'gatherInboundSurplusAddToqa',
  /** A line can be changed after it was added. */
  isEditable: false,
  marks: { isAdd: 'isAdd', sysSource: 'APP' },
  /** Marks a changed batch as coming from the app; only the national version does. */
  origin: { sysSource: 'APP' },
  noLines: '请添加电池信息后再保存',
  /** Fixed filter values for the stock. */
  inStock: { status: '1' },
  /** The outlet sends to a transfer point of its choice, not to the one that it is bound to. */
  isFree: true,
}

const regional: typeof national = {
  home: 'toBatteryUnit',
  list: 'toAccountList',
  editor: 'toEditBattery',
  view: 'toViewBattery',
  sends: 'toBatterySurplus',
  stock: 'gatherInboundSurplusAdd',
  isEditable: true,
  marks: { isAdd: 'isAdd' } as typeof national.marks,
  origin: {} as typeof national.origin,
  noLines: '请添加电池',
  inStock: {} as typeof national.inStock,
  isFree: false,
}

export const sets = { Toqa: national, New: regional }

export type SetName = keyof typeof sets
