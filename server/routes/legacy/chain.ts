import type { Call, RouteGroup } from '../../api'
import type { Party, StoredManifest } from '../manifests/manifests'
import { now, today } from '../../../src/records/dates'
import { refuse } from '../../api'
import { table } from '../../db'
import { saveFile } from '../accounts/uploads'
import { finish } from '../manifests/finish'
import { handOver } from '../manifests/handOver'
import { parties } from '../manifests/manifests'
import { reportAll } from '../manifests/reporting'
import { advance, manifestFor, steps } from '../manifests/steps'
import { carriedPlans, warnings } from './carrierFiling'
import { picksFor } from './loading'
import { details, manifestOf, manifestsOf, placesOf, rowOf } from './manifests'
import { pageFor, successReply } from './replies'

/** Whose turn it is at each stage. */
const turns: Record<string, Party> = { 0: 'carrier', 1: 'producer', 2: 'carrier', 3: 'carrier', 4: 'operator' }

const roleCodes = { carrier: 'ysdw', producer: 'csdw', operator: 'jydw' }
const roles = Object.keys(roleCodes) as (keyof typeof roleCodes)[]

const isTurnOf = (party: Party, { status }: StoredManifest) => turns[status] === party

/** The unit's role in a manifest. If it has several, the one whose turn it is. */
function roleOf(call: Call, manifest: StoredManifest) {
  const ownRoles = roles.filter(party => parties[party].is(call, manifest))
  return roleCodes[ownRoles.find(party => isTurnOf(party, manifest)) ?? ownRoles[0]]
}

const ownManifests = (call: Call) => [...new Set(roles.flatMap(party => manifestsOf(call, party)))]

const requestedManifest = (call: Call) => ownManifests(call).find(({ paperno }) => paperno === call.body.zyldbh)

const stageTimes = ['createDate', 'ytime', 'ltime', 'starttime', 'arrivetime', 'jtime'] as const

/** An abnormal finish (6) counts as received (5); a cancelled manifest (7) has no further stage. */
const stageOf = ({ status }: StoredManifest) => status === '6' ? '5' : status

function stageHistory(call: Call) {
  const manifest = requestedManifest(call)
  if (!manifest)
    return { data: null }
  const stage = stageOf(manifest)
  const optionEntity = stage === '7'
    ? [{ appflag: stage, sjc: '' }]
    : stageTimes.slice(0, Number(stage) + 1).map((field, appflag) => ({ appflag: String(appflag), sjc: manifest[field] ?? '' })).reverse()
  return { data: { dwtype: roleOf(call, manifest), optionEntity } }
}

const kinds: Record<string, (manifest: StoredManifest, call: Call) => boolean> = {
  dbld: (manifest, call) => roles.some(party => isTurnOf(party, manifest) && parties[party].is(call, manifest)),
  ldcx: () => true,
  wc: ({ status, jtime }) => status === '5' && !!jtime?.startsWith(today()),
  ycsg: ({ status }) => ['6', '7'].includes(status),
  zyjk: ({ status }) => status === '3',
}

function manifestRows(call: Call, kind: string) {
  const searchText = String(call.body.queryName ?? '').trim()
  return ownManifests(call)
    .filter(manifest => kinds[kind]?.(manifest, call))
    .map(manifest => ({ ...rowOf(manifest), appflag: stageOf(manifest), dwtype: roleOf(call, manifest) }))
    .filter(({ zyldbh, csdwmc, jsdwmc, fwmc }) => [zyldbh, csdwmc, jsdwmc, fwmc].some(text => text?.includes(searchText)))
}

function counters(call: Call) {
  const count = (kind: string) => manifestRows(call, kind).length
  const countAtStage = (status: string) => ownManifests(call).filter(manifest => manifest.status === status).length
  return {
    data: {
      dbld: count('dbld'),
      ldcx: count('ldcx'),
      wcld: count('wc'),
      ycsg: count('ycsg'),
      zyjkQuery: count('zyjk'),
      planQuery: warnings(call).length,
      singlelist: carriedPlans(call).length,
      dysld: countAtStage('2'),
      yszld: countAtStage('3'),
    },
  }
}

function manifestDetails(call: Call) {
  const manifest = requestedManifest(call)
  return { data: manifest ? { ...details({ ...call, body: { paperno: manifest.paperno } }), appflag: stageOf(manifest) } : null }
}

function confirmationDetails(call: Call) {
  const manifest = requestedManifest(call)
  return { aaData: manifest ? [{ ...rowOf(manifest), ycrq: manifest.createDate.slice(0, 10) }] : [] }
}

/** The steps of a transport unit, by the stage that each leads to. */
const stepsOfCarrier: Record<string, { step: Parameters<typeof manifestFor>[0], changes: (manifest: StoredManifest) => Partial<StoredManifest> }> = {
  1: { step: steps.dispatch, changes: () => ({ ytime: now() }) },
  3: { step: steps.startFor, changes: manifest => ({ others: placesOf(manifest), starttime: now() }) },
  4: { step: steps.endFor, changes: () => ({ arrivetime: now() }) },
}

function confirm(call: Call) {
  const { step, changes } = stepsOfCarrier[call.body.appflag] ?? refuse('联单环节不正确')
  const { id } = manifestOf(call, 'carrier', call.body.zyldbh)
  const manifest = manifestFor(step, call, id)
  advance(call.db, manifest, step, changes(manifest))
  reportAll(manifest)
  return successReply
}

interface StagePhoto {
  zyldbh: string
  /** The stage that the photo documents. */
  appflag: string
  filename: string
  by: string
}

const uploadedFiles = table((): { name: string, by: string }[] => [])
const photos = table((): StagePhoto[] => [])

function upload({ db, account, body }: Call) {
  const { fileName } = saveFile(db, body.file)
  uploadedFiles(db).push({ name: fileName, by: account.id })
  return successReply
}

function recordPhoto({ db, account, body }: Call) {
  if (!uploadedFiles(db).some(({ name, by }) => name === body.filename && by === account.id))
    refuse('照片还没有上传')
  photos(db).push({ zyldbh: body.zyldbh, appflag: body.appflag, filename: body.filename, by: account.id })
  return successReply
}

function requirePhotos({ db, body }: Call, appflag: string) {
  const fileNames = photos(db).filter(photo => photo.zyldbh === body.zyldbh && photo.appflag === appflag).map(({ filename }) => filename)
  if (new Set(fileNames).size < 3)
    refuse('必须上传三张图片')
  return fileNames
}

function load(call: Call) {
  const { zyldbh, pic1, pic2, pic3 } = call.body
  const manifest = manifestOf(call, 'producer', zyldbh)
  const fileNames = requirePhotos(call, '2')
  if (![pic1, pic2, pic3].every(name => fileNames.includes(name)))
    refuse('必须上传三张图片')
  handOver({ ...call, body: {
    pkId: manifest.id,
    outPerson: call.account.name,
    transportPerson: manifest.drivername || manifest.yunitname,
    wasteList: manifest.wasteList.map(line => line.wasteChildren.length ? line : { ...line, wasteChildren: picksFor(call, line) }),
  } })
  reportAll(manifest)
  return successReply
}

const differences: Record<string, string> = { 0: '数量', 1: '种类', 2: '包装' }

/** If the operator enters no quantity for an accepted waste, the quantity sent counts as received. */
function receive(call: Call) {
  const { zyldbh, jszclyj, fwczfse, jsl, bz, jsrq, sfczzdcy } = call.body
  const manifest = manifestOf(call, 'operator', zyldbh)
  requirePhotos(call, '5')
  const differing = String(sfczzdcy ?? '').split(',').flatMap(code => differences[code] ?? [])
  finish({ ...call, body: {
    pkId: manifest.id,
    receptiontime: jsrq,
    wasteList: manifest.wasteList.map(({ pkId, outnum, disposal, wastename, containertype, packagenumber }) => ({
      pkId,
      receptionopinion: jszclyj || '0',
      receptionaim: fwczfse,
      receptionmass: jsl || (jszclyj === '1' ? '0' : outnum),
      discrepancies: differing.length ? '5' : '1',
      differdescription: [differing.join('、'), bz].filter(Boolean).join('：'),
      disposaltype: disposal,
      packtype: containertype,
      packnum: packagenumber,
      selfwastename: wastename,
    })),
  } })
  reportAll(manifest)
  return successReply
}

export const legacyChain: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/index/liandanQuery', counters)
  legacy.post('/index/dwLogin', stageHistory)
  legacy.post('/singleList/ldcxList', call => pageFor(call, manifestRows(call, call.body.type)))
  legacy.post('/singleList/DetailsQuery', manifestDetails)
  legacy.post('/TransportDWdaiqueren/getquerenlist', confirmationDetails)
  legacy.post('/TransportDWdaiqueren/optiontable', confirm)
  legacy.post('/upload/uploadPic', upload)
  legacy.post('/photo/insertphoto', recordPhoto)
  legacy.post('/Chanfeioption/insertchanfei', load)
  legacy.post('/JingyingoptionController/optiontable', receive)
}
