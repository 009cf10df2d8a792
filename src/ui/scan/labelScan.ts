import type { FacilityLabel, WasteAction, WasteLabel } from '../../records/labels'
import type { Screens } from '../../shell/router'
import { parseScannedCode } from '../../records/scannedCodes'
import { $webhttp } from '../../shell/http'
import { busy, popup, toast } from '../../shell/layers'
import { open } from '../../shell/router'
import { refusalOf } from '../../shell/send'
import { backPage } from '../../shell/session'
import { scan } from './scan'

/** Scans the provincial label of a waste or a facility and shows its record. After any other code, the user returns to `home`. */
export async function toScanTranProvince(home: keyof Screens) {
  const text = await scan()
  if (!text)
    return
  const { ewmwb, ssewmwb } = parseScannedCode(text) ?? {}
  if (ssewmwb)
    await busy('加载中', showFacility(ssewmwb))
  else if (ewmwb)
    await busy('加载中', showWaste(ewmwb))
  else if (await popup('无效的二维码!'))
    await backPage(home)
}

async function showFacility(ssewmwb: string) {
  const facility = await loadLabelRecord<FacilityLabel>('/tBasFacilityQrcode/getFacilityQrInfo', { ssewmwb })
  if (facility)
    await open('faciliityInfoFromScan', { facility, wastes: await listOf<{ wasteName: string, wasteCode: string }>('/tManageSelfmeasures/getManageSelfMeasuresWasteList', { id: facility.dataId }) })
}

async function showWaste(ewmwb: string) {
  const waste = await loadLabelRecord<WasteLabel>('/tBasAccountQrcode/getWasteQrInfo', { ewmwb })
  if (waste)
    await open('wasteInfoFromScan', { waste, actions: await listOf<WasteAction>('/tBasAccountQrcodeAction/list', { ewmwb }) })
}

/** The server's record for a label. If there is none, the user is told why. */
async function loadLabelRecord<T>(path: string, label: object) {
  const reply = await $webhttp.request<T | null>(path, 'post', label, { quiet: true })
  if (!reply.data)
    toast(refusalOf(reply) || '没有找到该标签')
  return reply.data
}

/** If the server refuses the list, the label is shown without it. */
async function listOf<T>(path: string, label: object) {
  return (await $webhttp.request<T[] | null>(path, 'post', label)).data ?? []
}
