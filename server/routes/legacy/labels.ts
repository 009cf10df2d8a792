import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import { dateTimePattern, now } from '../../../src/records/dates'
import { add, multiply, round, subtract } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { table } from '../../db'
import { labelOf } from '../ledgers/ledgerSeed'
import { checkQuantity } from '../ledgers/stock'
import { storeWaste, wasteNamed } from './ledger'
import { pageFor, successReply } from './replies'

interface LabelledWaste {
  id: string
  enterid: string
  wastename: string
  /** Tonnes, as they were weighed when the label was printed. */
  weight: string
  createtime: string
  /** The label was scanned, and the waste waits to be recorded in the ledger. */
  isReady?: boolean
}

const seed: Omit<LabelledWaste, 'createtime'>[] = [
  { id: '13901', enterid: 'E1001', wastename: '废矿物油', weight: '0.3' },
  { id: '13902', enterid: 'E1001', wastename: '废切削液', weight: '0.5' },
  { id: '13903', enterid: 'E1001', wastename: '废活性炭', weight: '0.2' },
  { id: '13904', enterid: 'E1001', wastename: '废酸洗液', weight: '0.4' },
  { id: '13905', enterid: 'E1002', wastename: '电镀污泥', weight: '1.2' },
]

/** Wastes that already carry a label but aren't in the ledger yet. */
const labelledWastes = table(({ seededAt }: Database): LabelledWaste[] => seed.map((row, index) => ({ ...row, createtime: seededAt.subtract(2 + index, 'hour').format(dateTimePattern) })))

const textOf = ({ id }: Pick<LabelledWaste, 'id'>) => JSON.stringify({ ewmwb: labelOf(id) })

export const unrecordedWasteLabels = seed.map(row => ({
  title: `废物标签：${row.enterid === 'E1001' ? '甲城精密机械' : '甲城电镀中心'}，${row.wastename}（尚未入库，第一代页面）`,
  text: textOf(row),
}))

const ownWastes = ({ db, account }: Call) => labelledWastes(db).filter(({ enterid }) => enterid === account.enterprise)
const scannedWastes = (call: Call) => ownWastes(call).filter(row => textOf(row) === call.body.qrcode)
const readyWastes = (call: Call) => ownWastes(call).filter(({ isReady }) => isReady)

function rowOf(call: Call, { id, wastename, weight, createtime }: LabelledWaste) {
  const { wasteCode, wasteType, physical, dangerousChar } = wasteNamed(call, wastename)
  return { id, wastename, wastecode: wasteCode, wastetype: wasteType, physical, dangerouschar: dangerousChar, weight, createtime }
}

/** Records the scanned wastes. The total is split by their weights, and the last one gets the rounding difference. */
function recordInbound(call: Call) {
  const rows = readyWastes(call)
  const { inboundnum } = call.body
  checkQuantity(inboundnum, '', '请输入正确的入库量')
  if (!rows.length)
    refuse('没有待入库的废物')
  const totalWeight = add(...rows.map(({ weight }) => weight))
  const shares = rows.map(({ weight }) => round(multiply(inboundnum, Number(weight) / totalWeight), 6))
  shares.splice(-1, 1, subtract(inboundnum, ...shares.slice(0, -1)))
  shares.forEach(share => checkQuantity(share, '', '入库量太小'))

  rows.forEach(({ id, wastename, createtime }, index) => {
    labelledWastes(call.db).splice(labelledWastes(call.db).findIndex(row => row.id === id), 1)
    const entry = storeWaste(call, wasteNamed(call, wastename), {
      createtime,
      intime: now(),
      inboundnum: String(shares[index]),
      packagenum: '1',
      packageType: '',
      sendee: call.account.name,
      facilityName: '',
    })
    // The waste keeps the label that it carries.
    entry.ewmwb = labelOf(id)
  })
  return successReply
}

export const legacyLabels: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/Chanfeioption/getWasteInfoCount', call => scannedWastes(call).length)
  legacy.post('/Chanfeioption/getWasteInfo', call => ({ aaData: scannedWastes(call).map(row => rowOf(call, row)) }))
  legacy.post('/Chanfeioption/changeWasteAppShowStatus', call => scannedWastes(call).forEach(row => row.isReady = true))
  legacy.post('/Chanfeioption/getReadyInboundCount', call => readyWastes(call).length)
  legacy.post('/Chanfeioption/getReadyInboundList', call => pageFor(call, readyWastes(call).map(row => rowOf(call, row))))
  legacy.post('/Chanfeioption/productionQrInbound', recordInbound)
}
