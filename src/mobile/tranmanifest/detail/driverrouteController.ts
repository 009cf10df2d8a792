import type { Manifest } from '../../../records/manifest'
import type { Point } from '../../../records/points'
import { computed, ref, shallowRef, watch } from 'vue'
import { untilVisible } from '../../../device/untilVisible'
import { is } from '../../../records/codes'
import { pointsOf } from '../../../records/points'
import { $webhttp, HandledError, path } from '../../../shell/http'
import { busy, confirm } from '../../../shell/layers'
import { rebuildScreen, useIsShown } from '../../../shell/router'
import { AppType, isEdition } from '../../../shell/settings'
import { warnOutsideProvince } from '../../../ui/manifest/warnOutsideProvince'
import { requestsOfScreen, useQuery } from '../../../ui/page/useQuery'
import { hasSetOut } from './steps'

const pollInterval = 3000
const retryInterval = 15_000

/** A manifest and its route on the map, which is updated during transport. */
export function driverrouteController(tranmanifestid: string) {
  const isShown = useIsShown()
  const hasLineFailed = ref(false)
  const line = shallowRef<Point[]>([])
  /** The points that the map moves to. */
  const focus = shallowRef<Point[]>()
  /** The outline of the province that the transport has left. */
  const province = shallowRef<Point[][]>()

  const linePath = isEdition(AppType.BELMAR) ? '/tranManifest/getGaodeLine' : '/tranManifest/getGaodeManageTranPlanLine'
  const fetchLine = async () => pointsOf(await $webhttp.post(linePath, { tranmanifestid }))
  const fetchManifest = () => $webhttp.get<Manifest>(path`/tranManifest/getTranPlan3/${tranmanifestid}`)

  const manageTranplan = useQuery(async () => {
    const manifest = await fetchManifest()
    if (!manifest)
      throw new HandledError('no such manifest')
    return manifest
  })
  /** Resolves when the manifest is loaded for the first time. */
  const loadedManifest = new Promise<Manifest>(resolve => watch(manageTranplan, manifest => manifest && resolve(manifest)))
  const isPlanned = computed(() => !!manageTranplan.value && !hasSetOut(manageTranplan.value))
  requestsOfScreen().add({ retry: async () => rebuildScreen(), hasFailed: hasLineFailed })
  followTransport()
  // Once the transport has set out, its track replaces the planned route.
  watch(isPlanned, isPlanned => isPlanned || followTransport())
  warnOutsideProvince(fetchManifest, (crossing) => {
    line.value = focus.value = crossing.line
    province.value = crossing.province
  })

  async function drawLine() {
    try {
      line.value = await fetchLine()
      hasLineFailed.value = false
      province.value = undefined
    }
    finally {
      focus.value = line.value
    }
  }

  /**
   * Draws the route and, during transport, polls for new positions while the screen is visible. Retries after a lost connection, stops if the server refuses.
   * It also continues after the end, because the last positions may arrive late.
   */
  async function followTransport() {
    await drawLine().catch(() => hasLineFailed.value = true)
    await loadedManifest
    const { status } = manageTranplan.value!
    let knownCount = 0
    while (is(status, 3) && isShown.value) {
      const reply = await $webhttp.request(linePath, 'post', { tranmanifestid }).catch(() => undefined)
      if (reply && reply.code !== '200')
        return
      if (reply)
        knownCount = showNewest(pointsOf(reply.data), knownCount)
      await new Promise(resolve => setTimeout(resolve, reply ? pollInterval : retryInterval))
      await untilVisible()
    }
  }

  function showNewest(points: Point[], knownCount: number) {
    hasLineFailed.value = false
    if (points.length > knownCount) {
      line.value = points
      focus.value = points.slice(-1)
    }
    return points.length
  }

  async function updateLine() {
    if (!await confirm('更新轨迹需要一定时间\n是否确认等待？', { yes: '确认' }))
      return
    await busy('更新中...', async () => {
      await $webhttp.post('/tranManifest/changeGaodeManageTranPlanLine', { tranmanifestid })
      await drawLine()
    })
  }

  return { manageTranplan, loadedManifest, isPlanned, line, focus, province, updateLine }
}
