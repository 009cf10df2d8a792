import type { Manifest } from '../../../records/manifest'
import type { Point } from '../../../records/points'
import { computed, ref, shallowRef } from 'vue'
import { untilVisible } from '../../../device/untilVisible'
import { is } from '../../../records/codes'
import { pointsOf } from '../../../records/points'
import { $webhttp, HandledError, path } from '../../../shell/http'
import { busy, confirm } from '../../../shell/layers'
import { rebuildScreen, useIsShown } from '../../../shell/router'
import { AppType, isEdition } from '../../../shell/settings'
import { warnOutsideProvince } from '../../../ui/manifest/warnOutsideProvince'
import { requestsOfScreen } from '../../../ui/page/useQuery'

const pollInterval = 3000
const retryInterval = 15_000

/** A manifest and its route on the map, which is updated during transport. */
export function driverrouteController(tranmanifestid: string) {
  const isShown = useIsShown()
  /** The manifest, once it is loaded. */
  const manageTranplan = shallowRef<Manifest>()
  const hasManifestFailed = ref(false)
  const hasLineFailed = ref(false)
  const line = shallowRef<Point[]>([])
  /** The points that the map moves to. */
  const focus = shallowRef<Point[]>()
  /** The outline of the province that the transport has left. */
  const province = shallowRef<Point[][]>()

  const linePath = isEdition(AppType.BELMAR) ? '/tranManifest/getGaodeLine' : '/tranManifest/getGaodeManageTranPlanLine'
  const fetchLine = async () => pointsOf(await $webhttp.post(linePath, { tranmanifestid }))
  const fetchManifest = () => $webhttp.get<Manifest>(path`/tranManifest/getTranPlan3/${tranmanifestid}`)

  const loadedManifest = fetchManifest().then((manifest) => {
    if (!manifest)
      throw new HandledError('no such manifest')
    return manageTranplan.value = manifest
  })
  const firstDrawing = drawLine()
  loadedManifest.catch(() => hasManifestFailed.value = true)
  firstDrawing.catch(() => hasLineFailed.value = true)
  requestsOfScreen().add({ retry: async () => rebuildScreen(), hasFailed: computed(() => hasManifestFailed.value || hasLineFailed.value) })
  pollPositions()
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

  /** During transport, polls for new positions while the screen is visible. Retries after a lost connection, stops if the server refuses. */
  async function pollPositions() {
    const { status } = await loadedManifest
    await firstDrawing.catch(() => {})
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

  return { manageTranplan, loadedManifest, hasManifestFailed, line, focus, province, updateLine }
}
