import type { Call, RouteGroup } from '../../api'
import type { StoredManifest } from '../manifests/manifests'
import { today } from '../../../src/records/dates'
import { add } from '../../../src/records/quantities'
import { barrels } from '../../rows'
import { manifestsOf } from './manifests'
import { unitOf } from './units'

/** The user's own unit. Each role has its own path for it. */
const unit = ({ db, account }: Call) => ({ data: unitOf(db, account.enterprise) })

const received = (manifests: StoredManifest[], since: string) => manifests.filter(({ status, jtime }) => status === '5' && jtime?.startsWith(since))
const abnormal = (manifests: StoredManifest[]) => manifests.filter(({ status }) => status === '6').length
/** In tonnes, without barrels: their weight is unknown. */
const massOf = (manifests: StoredManifest[]) => add(...manifests.map(({ wasteList: [line] }) => line).filter(({ unit }) => unit !== barrels).map(({ receptionmass }) => receptionmass))
const thisMonth = () => today().slice(0, 7)

function producerCounters(call: Call) {
  const manifests = manifestsOf(call, 'producer')
  return {
    data: {
      bywc: received(manifests, thisMonth()).length,
      jrwc: received(manifests, today()).length,
      ycbj: abnormal(manifests),
      zzjx: manifests.filter(({ status }) => Number(status) < 5).length,
    },
  }
}

function operatorCounters(call: Call) {
  const manifests = manifestsOf(call, 'operator')
  const [month, day] = [thisMonth(), today()].map(since => received(manifests, since))
  return { data: { byjsd: month.length, byjs: massOf(month), brjsl: massOf(day), brjds: day.length, ycbj: abnormal(manifests) } }
}

export const legacyHomes: RouteGroup = (_business, _mobile, legacy) => {
  legacy.post('/index/personinfo', unit)
  legacy.post('/Chanfeioption/getBaseInfo', unit)
  legacy.post('/Gatheroption/getBaseInfo', unit)
  legacy.post('/jingyingoptionController/getJingYingInfo', unit)
  legacy.post('/Chanfeioption/chanfeiIndex', producerCounters)
  legacy.post('/Gatheroption/gatherIndex', producerCounters)
  legacy.post('/jingyingoptionController/getJingYingIndexInfo', operatorCounters)
}
