import type { Database } from '../../db'
import { changeDateValue } from '../../../src/records/dates'
import { multiply } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { enterpriseOf } from '../../people'
import { treatments } from '../ledgers/received'
import { withdrawals } from '../ledgers/stock'
import { outletBatches, shipmentOf, transferBatchTable } from './batteries'

/** How far a batch has come: what its outlet, the transfer point, the manifest and the operator have recorded of it. */
export function traceOf(db: Database, batchNumber: unknown) {
  const batch = outletBatches(db).find(row => row.batchNumber === batchNumber) ?? refuse('没有找到该批次')
  const shipment = shipmentOf(db, batch.pkId)
  const acceptedBatch = transferBatchTable(db).find(({ sendId, accepted }) => accepted && shipment && sendId === shipment.pkId)
  const nameOf = (id: string) => enterpriseOf(db, id)!.name

  const manifests = withdrawals(db).flatMap(({ entryId, manifest }) => manifest && entryId === acceptedBatch?.pkId ? manifest : [])
  const received = manifests.filter(({ status }) => ['5', '6'].includes(status)).flatMap(({ wasteList, junitname, jtime }) => wasteList
    .filter(({ wasteChildren, receptionopinion }) => receptionopinion === '0' && wasteChildren.some(({ accountId }) => accountId === acceptedBatch?.pkId))
    .map(({ pkId, facilityname }) => ({ pkId, intime: jtime, jentername: junitname, junitname, facilityname: facilityname ?? '' })))
  const treated = received.flatMap(({ pkId, junitname, facilityname }) => treatments(db)
    .filter(({ receivedId }) => receivedId === pkId)
    .map(({ outtime }) => ({ outtime, creator: junitname, facilityname })))

  return {
    inboundInfo: { ...batch, detailData: undefined, inNum: multiply(batch.inboundNum, 1000) },
    outboundInfo: shipment && { creator: nameOf(shipment.enterId), createTime: shipment.outTime, transferDwmc: nameOf(shipment.transferId) },
    transferInboundInfo: acceptedBatch && { creator: nameOf(acceptedBatch.enterId), createTime: `${acceptedBatch.accepted}.0`, pointName: nameOf(acceptedBatch.enterId) },
    tranOutboundInfo: manifests.map(({ ltime, cunitname }) => ({ outtime: changeDateValue(ltime), enterName: cunitname })),
    bussInaccountInfo: received,
    bussOutaccountInfo: treated,
  }
}
