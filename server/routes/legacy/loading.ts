import type { Call, RouteGroup } from '../../api'
import type { Database } from '../../db'
import type { StockEntry } from '../ledgers/ledger'
import type { StoredLine, StoredManifest } from '../manifests/manifests'
import dayjs from 'dayjs'
import { now } from '../../../src/records/dates'
import { add, subtract } from '../../../src/records/quantities'
import { refuse } from '../../api'
import { table } from '../../db'
import { barrels, ownRows } from '../../rows'
import { saveFile } from '../accounts/uploads'
import { batteryStock } from '../batteries/batteries'
import { ledger } from '../ledgers/ledger'
import { numbersOf } from '../ledgers/ledgerSeed'
import { recordClearing } from '../ledgers/ownClearings'
import { wastes } from '../ledgers/wastes'
import { handOver } from '../manifests/handOver'
import { reportAll } from '../manifests/reporting'
import { manifestFor, steps } from '../manifests/steps'
import { plans, planWastes } from '../plans/plans'
import { remainingQuantity } from '../plans/planUse'
import { manifestOf, rowsAtStatus } from './manifests'
import { pageFor, successReply } from './replies'

type Entry = Pick<StockEntry, 'id' | 'enterid' | 'wastename' | 'wastecode' | 'surplus' | 'intime'>

const isCollectionPoint = ({ account }: Call) => account.roles.includes('dcjzzyd')

/** The uploaded files, each with its uploader and the manifest and stage that it was filed for. */
const stagePhotos = table((): { filePath: string, account: string, paperno?: string, stageflag?: string }[] => [])

const manifestToLoad = (call: Call) => manifestOf(call, 'producer', call.body.zyldbh ?? call.body.paperno)

function plannedQuantity(call: Call) {
  const { wasteList: [line] } = manifestToLoad(call)
  return isCollectionPoint(call) ? { id: line.pkId, ygzyl: line.outnum } : Number(line.outnum)
}

function stockOf(call: Call, { wastename, wastecode }: Pick<StoredLine, 'wastename' | 'wastecode'>) {
  const entries: (db: Database) => Entry[] = isCollectionPoint(call) ? batteryStock : ledger
  return ownRows(entries, call).filter(entry => entry.wastename === wastename && entry.wastecode === wastecode && Number(entry.surplus) > 0)
}

const stockQuantity = (call: Call) => String(add(...stockOf(call, call.body as StoredLine).map(({ surplus }) => surplus)))

function remainingPlanQuantity({ db, body }: Call) {
  return add(...planWastes(db).filter(({ planNo, unit }) => planNo === body.planno && unit !== barrels).map(waste => remainingQuantity(db, waste)))
}

/** Prefills the record for waste that is cleared directly, without being stored. */
function clearInfo(call: Call) {
  const { wasteList: [{ pkId, wastename, wastecode, wastetype, waste, physical, dangerouschar, disposal }] } = manifestToLoad(call)
  const { batchnumber } = numbersOf(pkId, wastecode, dayjs())
  const wasteid = ownRows(wastes, call).find(row => row.wasteName === wastename && row.wasteCode === wastecode)?.id
  return { aaData: [{ wastename, wastecode, wastetype, waste, physical, dangerouschar, batchnumber, derectory: disposal, wasteid }] }
}

function upload({ db, account, body }: Call) {
  const { fileName, filePath } = saveFile(db, body.mfile)
  const { size, type } = body.mfile as File
  stagePhotos(db).push({ filePath, account: account.id })
  return { fileName, filePath, fileSize: size, fileCut: '', fileType: type.includes('video') ? 0 : type.includes('image') ? 2 : 3 }
}

/** A file counts only once, and only the account that uploaded it can file it. */
function filePhotos(call: Call) {
  const { paperno } = manifestToLoad(call)
  const sentFiles: { filePath: string, stageflag: string }[] = JSON.parse(call.body.fileList || '[]')
  for (const { filePath, stageflag } of sentFiles) {
    const storedPhoto = stagePhotos(call.db).find(photo => photo.filePath === filePath && photo.account === call.account.id) ?? refuse('照片不存在')
    Object.assign(storedPhoto, { paperno, stageflag })
  }
  return successReply
}

/** If the form picked no ledger entries, the oldest ones are used up first. */
export function picksFor(call: Call, line: StoredLine) {
  let remaining = Number(line.outnum)
  return stockOf(call, line).sort((one, other) => one.intime.localeCompare(other.intime)).flatMap(({ id, surplus }) => {
    const outNumber = Math.min(remaining, Number(surplus))
    remaining = subtract(remaining, outNumber)
    return outNumber ? [{ accountId: id, outNumber }] : []
  })
}

/** The manifest to hand over, which needs photos of all three stages. */
function manifestWithPhotos(call: Call) {
  const manifest = manifestFor(steps.handOver, call, manifestToLoad(call).id)
  const stages = new Set(stagePhotos(call.db).filter(({ paperno }) => paperno === manifest.paperno).map(({ stageflag }) => stageflag))
  return stages.size === 3 ? manifest : refuse('请先上传各阶段照片')
}

function load(call: Call, manifest: StoredManifest, line: StoredLine) {
  const { account, body } = call
  handOver({ ...call, body: { pkId: manifest.id, outPerson: body.username ?? account.name, transportPerson: manifest.drivername, wasteList: [line] } })
  reportAll(manifest)
  return successReply
}

function loadFromLedger(call: Call) {
  const manifest = manifestWithPhotos(call)
  const [line] = manifest.wasteList
  return load(call, manifest, line.wasteChildren.length ? line : { ...line, wasteChildren: picksFor(call, line) })
}

function loadFromCollectionPoint(call: Call) {
  const manifest = manifestWithPhotos(call)
  const line = { ...manifest.wasteList[0], outnum: String(call.body.ckl) }
  return load(call, manifest, { ...line, wasteChildren: picksFor(call, line) })
}

/** Waste that is cleared directly, without being stored, is recorded only when it leaves. */
function loadCleared(call: Call) {
  const manifest = manifestWithPhotos(call)
  const [line] = manifest.wasteList
  const { sjl, wasteid, batchnumber, ...waste } = call.body
  const record = recordClearing({
    ...call,
    body: {
      ...waste,
      wasteId: wasteid,
      unit: line.unit,
      inboundnum: sjl,
      intime: now(),
      packaging: line.containertype,
      packagenum: line.packagenumber,
      producePerson: call.account.name,
    },
  })
  record.batchnumber = batchnumber
  manifest.dataSource = '1'
  return load(call, manifest, { ...line, outnum: String(sjl), wasteChildren: [{ accountId: record.id, outNumber: sjl }] })
}

export const legacyLoading: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/transport/getPaperfoInformation', call => pageFor(call, rowsAtStatus(call, 'producer', '1')))
  legacy.post('/transport/getPlanType', ({ db, body }) => ({
    aaData: plans(db).filter(({ planNo }) => planNo === body.planno).map(({ planType }) => ({ plantype: planType })),
  }))
  legacy.post('/transport/getTransferYGZYL', plannedQuantity)
  legacy.post('/transport/getTransferWasteSYL', stockQuantity)
  legacy.post('/transport/getGatherTransferWasteSYL', stockQuantity)
  legacy.post('/transport/getTransferWasteResidualvol', remainingPlanQuantity)
  legacy.post('/transport/getClearInfo', clearInfo)
  legacy.post('/transport/getDriverAndPlatnumber', (call) => {
    const { drivername, platenumbe } = manifestToLoad(call)
    return { aaData: [{ drivername, platenumber: platenumbe }] }
  })
  legacy.post('/transport/getWsteTypeAndBrand', (call) => {
    const { wasteList: [{ wastename, batteriesBrand }] } = manifestToLoad(call)
    return { aaData: [{ gatherWasteType: wastename, batteriesBrand }] }
  })
  legacy.post('/filezilla/upload', upload)
  legacy.post('/filezilla/insertphoto', filePhotos)
  legacy.post('/transport/transGetStorehouse', loadFromLedger)
  legacy.post('/transport/gatherTransGetStorehouse', loadFromCollectionPoint)
  legacy.post('/transport/insertClearAccount', loadCleared)
}
