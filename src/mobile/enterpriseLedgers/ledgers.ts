import type { CodeTable, CodeType } from '../../records/codes'
import type { Facts } from '../../ui/card/facts'
import { timeText } from '../../records/dates'

/** A field's label, its name in the records, and its codes or the name of their code table. */
export type Field = [label: string, name: string, codes?: CodeTable | CodeType]

export interface Ledger {
  /** Has a line break, as it is shown on two lines. */
  label: string
  /** The paths of the paged list and of its totals. */
  path: string
  totalsPath: string
  /** Request fields that tell it apart from other ledgers with the same path. */
  fixed?: Record<string, string>
  /** Request fields that are always sent empty. */
  blank?: string[]
  /** The names of the request fields for the first and last day, if they aren't the usual ones. */
  days?: [string, string]
  /** The event that its dates refer to. */
  event: string
  texts: Field[]
  selects: Field[]
  /** What a card shows: the field with the enterprise's name, the quantity, and the other lines. */
  nameField: string
  quantity: Field
  lines: Facts<Record<string, string>>
}

const clearings = { 1: '立产立清自处置', 2: '立产立清转移', 3: '贮存' }
const stocks = { 1: '未出库', 2: '部分出库', 3: '全部出库' }
const origins = { 0: '贮存入库', 2: '经营委外' }
const clearingStates = { 1: '暂存', 3: '待转移', 4: '已转移', 6: '已利用处置' }
const manifestKinds = { 0: '正常联单', 1: '立产立清', 3: '补录联单' }
const receivedStocks = { 0: '未出库', 1: '部分出库', 2: '全部出库' }
const collections = { 1: '零散收集', 2: '无主危废', 3: '应急收集' }
const inbounds = { 1: '转移接收入库', 2: '收集入库', 3: '次生入库' }

const waste: Field[] = [['废物俗称', 'wastename'], ['废物代码', 'wastecode']]

const blank = ['code', 'name', 'personsname', 'personstel', 'sysSource']

const outbound: Pick<Ledger, 'path' | 'totalsPath' | 'blank' | 'event' | 'nameField' | 'quantity'> = {
  path: '/accountOutbound',
  totalsPath: '/accountOutbound/queryOutboundList',
  blank,
  event: '出库',
  nameField: 'enterName',
  quantity: ['出库量', 'outboundnum'],
}

const received: Pick<Ledger, 'path' | 'totalsPath' | 'days' | 'nameField'> = {
  path: '/tBussInoutaccount',
  totalsPath: '/tBussInoutaccount/querybussAccountList',
  days: ['startDate', 'endDate'],
  nameField: 'junitname',
}

const treated: Pick<Ledger, 'path' | 'totalsPath' | 'event' | 'texts' | 'nameField' | 'quantity'> = {
  path: '/bussUseDisposalAccount',
  totalsPath: '/bussUseDisposalAccount/queryAccountOutboundList',
  event: '出库',
  texts: [['出库批次', 'batchnumber'], ['入库批次', 'inbatchnumber']],
  nameField: 'junitname',
  quantity: ['出库量', 'outboundnum'],
}

export const producerLedgers = {
  accountWasteManage: {
    label: '产生\n台账',
    path: '/basProduceDirectory/producePage',
    totalsPath: '/basProduceDirectory/queryProduceList/1',
    blank: [...blank, 'status'],
    event: '产生',
    texts: [['入库批次', 'batchnumber']],
    selects: [['产生方式', 'directory', { ...clearings, 4: '转移' }]],
    nameField: 'enterName',
    quantity: ['产生量', 'inboundnum'],
    lines: [['产生时间', 'intime', timeText], ...waste, ['去向', 'directory', { ...clearings, 4: '医废' }]],
  },
  accountWasteTwo: {
    label: '贮存\n入库台账',
    path: '/accountInbound',
    totalsPath: '/accountInbound/queryAccountInboundList',
    blank: [...blank, 'directory'],
    event: '入库',
    texts: [['入库批次', 'batchnumber'], ['出库批次', 'batchnumberOut']],
    selects: [['状态', 'status', stocks], ['入库类型', 'data_source', origins]],
    nameField: 'enterName',
    quantity: ['入库量', 'inboundnum'],
    lines: [['入库时间', 'intime', timeText], ...waste, ['状态', 'status', stocks], ['类型', 'dataSource', origins]],
  },
  accountWasteThree: {
    label: '立产立清\n台账',
    path: '/basProduceDirectory/producePage',
    totalsPath: '/basProduceDirectory/queryProduceList/2',
    blank: [...blank, 'directory'],
    fixed: { cleanDirectory: '1,2' },
    event: '产生',
    texts: [['入库批次', 'batchnumber']],
    selects: [['状态', 'status', clearingStates]],
    nameField: 'enterName',
    quantity: ['自处置/转移量', 'inboundnum'],
    lines: [['产生时间', 'intime', timeText], ...waste, ['状态', 'status', clearingStates]],
  },
  accountWasteFour: {
    ...outbound,
    label: '自处置\n出库台账',
    fixed: { derectory: '2' },
    texts: [['出库批次', 'batchnumber'], ['入库批次', 'batchnumberIn']],
    selects: [['利用处置方式', 'storagelocation', 'czlyfs']],
    lines: [['出库时间', 'outtime', timeText], ...waste, ['利用处置方式', 'storagename']],
  },
  accountWasteFive: {
    ...outbound,
    label: '转移\n出库台账',
    fixed: { accountType: 'product', derectory: '1' },
    texts: [['出库批次', 'batchnumber'], ['入库批次', 'batchnumberIn'], ['联单编号', 'tranManifest']],
    selects: [['出库类型', 'dataSource', manifestKinds]],
    lines: [['出库时间', 'outtime', timeText], ...waste, ['出库类型', 'dataSource', manifestKinds]],
  },
} satisfies Record<string, Ledger>

export const operatorLedgers = {
  accountBussManage: {
    ...received,
    label: '转移接收\n入库台账',
    fixed: { sysSource: '1' },
    event: '入库',
    texts: [['许可证编号', 'licenseNo'], ['联单编号', 'paperno'], ['产废单位', 'sourcename'], ['入库批次', 'batchnumber']],
    selects: [['状态', 'status', receivedStocks]],
    quantity: ['入库量', 'receivednum'],
    lines: [['入库时间', 'intime', timeText], ...waste, ['许可证编号', 'licenseNo'], ['联单编号', 'paperno'], ['状态', 'status', receivedStocks]],
  },
  accountBussTwo: {
    ...received,
    label: '收集\n入库台账',
    fixed: { sysSource: '2' },
    event: '收集',
    texts: [['许可证编号', 'licenseNo'], ['来源客户', 'sourcename'], ['入库批次', 'batchnumber']],
    selects: [['状态', 'status', receivedStocks], ['类型', 'stype', collections]],
    quantity: ['收集量', 'receivednum'],
    lines: [['类型', 'stype', collections], ['收集时间', 'intime', timeText], ...waste, ['状态', 'status', receivedStocks]],
  },
  accountBussThree: {
    ...received,
    label: '次生\n入库台账',
    fixed: { sysSource: '3' },
    event: '产生',
    texts: [['入库批次', 'batchnumber']],
    selects: [['状态', 'status', receivedStocks]],
    quantity: ['次生量', 'receivednum'],
    lines: [['产生时间', 'intime', timeText], ...waste, ['状态', 'status', receivedStocks]],
  },
  accountBussFour: {
    ...treated,
    label: '利用处置\n出库台账',
    fixed: { formtype: '1' },
    selects: [['入库类型', 'sysSource', inbounds], ['利用处置方式', 'disposalmethod', 'czlyfs']],
    lines: [['出库时间', 'outtime', timeText], ...waste, ['许可证编号', 'xkzbh'], ['利用处置方式', 'disposalmethod']],
  },
  accountBussFive: {
    ...treated,
    label: '委外单位\n出库台账',
    fixed: { formtype: '2,3,4' },
    selects: [['入库类型', 'sysSource', inbounds], ['状态', 'status', { 0: '未出库', 1: '全部出库' }]],
    lines: [['出库时间', 'outtime', timeText], ...waste],
  },
} satisfies Record<string, Ledger>

export type LedgerName = keyof typeof producerLedgers | keyof typeof operatorLedgers

export const ledgers: Record<LedgerName, Ledger> = { ...producerLedgers, ...operatorLedgers }
