import type { ReachedStage } from './stages'
import { is } from '../../../records/codes'
import { busy, toast } from '../../../shell/layers'
import { open } from '../../../shell/router'
import { $shttp } from '../shared/http'
import { userParm } from '../shared/session'
import { stageTimes } from './stages'
import { updateTracking } from './tracking'

/** A unit's next step, by its part in the manifest and the manifest's stage. */
const steps: Record<string, Record<string, string>> = {
  ysdw: { 0: '车辆已到达', 2: '开始运输', 3: '结束运输' },
  csdw: { 1: '确认装车' },
  jydw: { 4: '确认接收' },
}

/** Some lists don't say which part the unit has. Then the stage's step is shown to every unit, and a tap checks the part. */
export function nextStep(dwtype: string | undefined, appflag: string): string | undefined {
  return dwtype ? steps[dwtype]?.[appflag] : Object.values(steps).map(step => step[appflag]).find(Boolean)
}

interface Progress {
  dwtype: string
  optionEntity: ReachedStage[]
}

/** What the transport unit and the operator read before they confirm. */
export interface ConfirmationDetails {
  csdwmc: string
  jsdwmc: string
  fwmc: string
  ycrq: string
  /** With its unit. */
  ycl: string
}

export async function fetchProgress(zyldbh: string) {
  const { data } = await $shttp.post<{ data: Progress | null }>('/index/dwLogin', { zyldbh, qybh: userParm().qybh })
  // The transport may have started or ended without this phone being told.
  updateTracking(zyldbh, Number(data?.optionEntity?.[0]?.appflag))
  return data
}

/** Opens the stages that a manifest has passed. */
export function openStages(reached: ReachedStage[]) {
  open('transportMenuinfo', { appflag: reached[0]?.appflag, sjc: stageTimes(reached) })
}

/** Opens the unit's next step for a manifest, or its stages if it is another unit's turn. */
export const openNextStep = (zyldbh: string) => busy('加载中', () => findNextStep(zyldbh))

async function findNextStep(zyldbh: string) {
  const progress = await fetchProgress(zyldbh)
  if (!progress)
    return void toast('没有找到这个单号！')
  const { dwtype, optionEntity } = progress
  if (!steps[dwtype])
    return
  const { appflag } = optionEntity[0]
  const buttonflag = nextStep(dwtype, appflag)
  if (!buttonflag)
    return openStages(optionEntity)
  const { qybh } = userParm()
  if (dwtype === 'csdw')
    return void open('deliveryConfirmation', { appflag, sjc: stageTimes(optionEntity), xtinfor: { qybh, zyldbh } })
  const { aaData } = await $shttp.post<{ aaData: ConfirmationDetails[] | null }>('/TransportDWdaiqueren/getquerenlist', { zyldbh, ysdwbm: qybh, zt: is(appflag, 0) ? '0' : '1' })
  if (!aaData?.length)
    return
  const { csdwmc, jsdwmc, fwmc, ycrq, ycl } = aaData[0]
  if (dwtype === 'jydw')
    open('transportDWdaiquerenUpdate', { ycl, zyldbh, qybh })
  else
    open('transportDWdaiqueren', { transObject: { qybh, zyldbh, csdwmc, jsdwmc, fwmc, ycrq, ycl, appflag: String(Number(appflag) + 1), buttonflag } })
}
