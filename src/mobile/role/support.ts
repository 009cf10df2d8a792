import type { ServerInfo } from '../../shell/settings'

const labels: Record<string, string> = {
  falden: '联系我们',
  dunmar: '联系我们',
  pelvar: '联系我们',
  morvek: '系统客服',
  R37: '系统客服',
}

/** The support number of the edition; in the national one a province may have its own. */
export function supportOf({ apptype, supportphone, supportphone2, supportprefix }: ServerInfo, homeAddress?: string | null) {
  const label = labels[apptype]
  const hasOwnNumber = apptype === 'R37' && supportprefix && homeAddress?.startsWith(supportprefix)
  return label ? { label, phone: hasOwnNumber ? supportphone2 : supportphone } : null
}
