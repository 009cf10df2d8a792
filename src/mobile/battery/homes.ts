import type { Tile } from '../../ui/page/Tiles.vue'
import { BookOpen, ClipboardCheck, FilePen, FileStack, PackageOpen, PackagePlus } from '@lucide/vue'
import { currentUser } from '../../shell/session'
import { AppType, isEdition } from '../../shell/settings'

const manifests = (role: string): Tile => ({ label: '联单管理', icon: FileStack, opens: 'tranmanifest', params: { role, query: currentUser().createdBy, status: '1' } })

export type HomeName = 'toBatteryUnit' | 'toBatteryUnitToqa' | 'jUnit' | 'batteryTransfer'

/** The home screens of outlets, pilot units and transfer points. */
export const homes: Record<HomeName, { title: string, tiles: () => Tile[] }> = {
  toBatteryUnit: {
    title: '电池网点',
    tiles: () => [
      { label: '入库', icon: PackagePlus, opens: 'toAccountList' },
      { label: '库存出库', icon: PackageOpen, opens: 'toBatterySurplus' },
    ],
  },
  toBatteryUnitToqa: {
    title: '电池网点',
    tiles: () => [
      { label: '入库', icon: PackagePlus, opens: 'toAccountListToqa' },
      { label: '出库', icon: PackageOpen, opens: 'toBatterySurplusToqa' },
      { label: '知识库', icon: BookOpen, opens: 'knowledge', params: { backUrl: 'toBatteryUnitToqa' } },
    ],
  },
  jUnit: {
    title: '试点单位',
    tiles: () => [manifests('sddw'), { label: '规范化考核', icon: ClipboardCheck, opens: 'specificationIndex37' }],
  },
  batteryTransfer: {
    title: '转运点',
    tiles: () => isEdition(AppType.R37) ? [{ label: '联单填领', icon: FilePen, opens: 'add', params: { query: 'battery' } }, manifests('zyd')] : [],
  },
}
