import type { Manifest, SendType, WasteLine } from '../../records/manifest'
import type { Operation } from './actions'
import { is } from '../../records/codes'
import { $apphttp, $webhttp, HandledError } from '../../shell/http'
import { busy, popup } from '../../shell/layers'
import { open, refreshScreen } from '../../shell/router'
import { currentUser } from '../../shell/session'
import { AppType, isEdition, serverInfo } from '../../shell/settings'
import { manifestEndYS, reportAgain } from '../../ui/manifest/nationalReport'
import { reloadManifest } from '../../ui/manifest/reloadManifest'
import { finishScreenOf, producerRoles } from './actions'

/** What the buttons of a card do with its manifest. */
export const operations: Record<Operation, (manifest: Manifest, role: string) => unknown> = {
  toTranmanifestDetail: ({ id }) => open('toTranmanifestDetail', { tranmanifestid: id }),

  tranout: (row, role) => busy('加载中...', async () => {
    const { manifest: tranmanifest, wasteList } = await reloadManifest(row)
    // Medical waste is taken from a ledger of its own.
    await (is(tranmanifest.dataSource, 6)
      ? open('toMedicalTranOut', { tran: tranmanifest, wasteList })
      : open('tranout', { tranmanifest, role, wasteList }))
  }),

  takepaper: tranmanifest => busy('加载中...', async () => {
    const [driverlist, wasteList] = await Promise.all([ownDriverRecord(), linesOf(tranmanifest, 'list')])
    await open('drivertakepaper', { tranmanifest, driverlist, wasteList })
  }),

  transportdispatch: tranmanifest => open('transportdispatch', { tranmanifest }),

  finish: tranmanifest => busy('加载中...', async () =>
    open(finishScreenOf(tranmanifest, serverInfo.apptype), { tranmanifest, wasteList: await linesOf(tranmanifest) })),

  finishOstrel: tranmanifest => open(is(tranmanifest.dataSource, 6) ? 'toMedicalfinishOSTREL' : 'finishOSTREL', { tranmanifest }),

  transave: retryReport('cf', '重新报送产废填领联单成功！', (_, role) => producerRoles.includes(role) ? open('productwaste', {}, { replace: true }) : refreshScreen()),
  tranoutnew: retryReport('gx', '重新报送产废出库成功！'),
  finishtranstart: retryReport('ys', '重新报送开始运输成功！', manifest => manifest.sendstatus = '5'),
  finishtranend: retryReport('dd', '重新报送运输结束成功！'),
  finishnew: retryReport('jy', '重新报送联单办结成功！'),

  async finishtranend37(manifest) {
    const { code, message } = await busy('加载中', manifestEndYS(manifest, { quiet: true }))
    if (code !== '200')
      return popup(message, { title: '报送失败！' })
    manifest.sendstatus = '2'
    await popup('重新报送运输结束成功！')
  },
}

async function linesOf({ paperno }: Manifest, path: 'wasteList' | 'list' = 'wasteList') {
  return await $webhttp.post<WasteLine[] | null>(`/tBasTranManifwaste/${path}`, { paperno }) ?? []
}

/** Drivers can take a manifest only with their own driver record. */
async function ownDriverRecord() {
  const { code, message, data } = await $apphttp.request<{ id: string } | null>('/trandriver/driverlist', 'post', { driveruserid: currentUser().id })
  if (code === '200' && data)
    return data
  popup(code === '200' ? '没有找到司机信息' : message)
  throw new HandledError(message)
}

/** Reports a step that the national platform still lacks. In the national edition, some steps continue differently afterwards. */
function retryReport(step: SendType, successText: string, onNationalSuccess?: (manifest: Manifest, role: string) => unknown) {
  return async (manifest: Manifest, role: string) => {
    await reportAgain(manifest, step, successText)
    if (isEdition(AppType.R37) && onNationalSuccess)
      onNationalSuccess(manifest, role)
    else
      refreshScreen()
  }
}
