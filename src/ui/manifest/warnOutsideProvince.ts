import type { Manifest } from '../../records/manifest'
import type { Point } from '../../records/points'
import { watch } from 'vue'
import { is } from '../../records/codes'
import { isInside, pointsOf } from '../../records/points'
import { $webhttp, send } from '../../shell/http'
import { toast } from '../../shell/layers'
import { useIsShown } from '../../shell/router'
import { AppType, isEdition, serverInfo } from '../../shell/settings'

/** The track, and the boundary of the province that it has left. */
interface Crossing {
  line: Point[]
  province: Point[][]
}

const checkInterval = 1_200_000

/**
 * In the national edition, checks every twenty minutes while the screen is shown,
 * and warns if the latest position of a transport within one province is outside it.
 */
export function warnOutsideProvince(manifestToTest: () => Promise<Manifest | undefined>, showCrossing?: (crossing: Crossing) => void) {
  if (!isEdition(AppType.R37))
    return
  const isShown = useIsShown()
  watch(isShown, (_, __, onCleanup) => {
    const timer = setInterval(check, checkInterval)
    onCleanup(() => clearInterval(timer))
  }, { immediate: true })

  async function check() {
    const crossing = isShown.value && await crossingOf(await manifestToTest())
    if (!crossing || !isShown.value)
      return
    toast('您当前位置已不在省内，请注意！', 3000)
    showCrossing?.(crossing)
  }
}

async function crossingOf(manifest?: Manifest): Promise<Crossing | undefined> {
  if (!is(manifest?.tranManifestType, 1))
    return
  const { id, provincecode } = manifest!
  const line = pointsOf(await $webhttp.post('/tranManifest/getGaodeManageTranPlanLine', { tranmanifestid: id }, { quiet: true }))
  const newest = line.at(-1)
  const province = newest && await boundaryOf(provincecode)
  if (province?.length && !isInside(newest!, province))
    return { line, province }
}

/** The boundary of a district, a ring each for its mainland and islands; undefined if it can't be loaded. */
async function boundaryOf(keyword = ''): Promise<Point[][] | undefined> {
  const address = `${serverInfo.boundaryserver}?keyword=${encodeURIComponent(keyword)}`
  const reply = await send<{ boundary: [number, number][][] }[]>(address).catch(() => null)
  return reply?.data?.[0]?.boundary.map(ring => ring.map(([lng, lat]) => ({ lng, lat })))
}
