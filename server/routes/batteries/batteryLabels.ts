import type { RouteGroup } from '../../api'
import { table } from '../../db'
import { enterpriseOf } from '../../people'

function label(serial: number, batteryBand: string, batteryCode: string, batteryWeight: string, batteryNumber: string, batteryType: string, cellType = '1') {
  return {
    pkId: `DB${serial}`,
    qrCode: `66010120260105${String(serial).padStart(8, '0')}`,
    createId: 'U5001',
    batteryBand,
    batteryCode,
    batteryWeight,
    batteryNumber,
    batteryType,
    cellType,
    productDate: '2022-03-15',
  }
}

/** The labels that the outlet's batteries carry. */
const batteryLabels = [
  label(1, '1', '6-DZM-20', '6.8', '4', '2'),
  label(2, '2', '6-QW-60', '15.5', '1', '1'),
  label(3, '3', '6-GFM-100', '31.25', '2', '3', '2'),
]

/** The label that a screen requests before it has scanned one. */
const sampleLabel = { ...batteryLabels[0], pkId: 'DB0', qrCode: '0'.repeat(22) }

const batteryQrCodes = table(db => [...batteryLabels, sampleLabel].map(label => ({
  ...label,
  pointName: enterpriseOf(db, 'E5005')!.name,
  storageName: enterpriseOf(db, 'E5001')!.name,
})))

export const batteryScanCodes = batteryLabels.map(({ qrCode, batteryCode, batteryNumber }) => ({
  title: `电池标签：东湖网点，${batteryCode}，${batteryNumber}个`,
  text: qrCode,
}))

export const batteryLabelRoutes: RouteGroup = (business) => {
  business.post('/batteryQrCode/listBatteryQrCode', ({ db, account, body }) => batteryQrCodes(db)
    .filter(({ qrCode, createId }) => qrCode === body.qrCode && (!body.createId || createId === account.id)))
}
