import type { Edition } from '../records/editions'

export const AppType = {
  OSTREL: 'ostrel',
  BELMAR: 'belmar',
  MORVEK: 'morvek',
  FALDEN: 'falden',
  R37: 'R37',
  PELVAR: 'pelvar',
  DUNMAR: 'dunmar',
} as const satisfies Record<string, Edition>

/** The settings of a deployment. `public/settings.js` sets and explains them; `index.html` loads it before the app. */
export interface ServerInfo {
  apptype: Edition
  vname: string
  appdownload: string
  appstatus: boolean

  webserver: string
  timeheadername: string
  appserver: string
  fileserver: string
  reportserver: string

  nationalpageserver: string
  nationalbillserver: string
  locationserver: string
  portalurl: string

  geocodeserver: string
  geocodekey: string
  tileserver: string
  placeserver: string
  boundaryserver: string

  supportphone: string
  supportphone2: string
  supportprefix: string
  issuer: string
  supportmail: string

  regulatorroleids: string[]
  ownprovince: string
  medicalpickupunits: string[]
  endallunits: string[]
  reviewCountyCodes: string[]
  sgxCountyCodes: string[]
  chartenterprise: string
}

declare global {
  // eslint-disable-next-line vars-on-top
  var serverInfo: ServerInfo | undefined
}

/** Defaults for the lists that only some editions need, so that the others can leave them out. */
const lists = { regulatorroleids: [], medicalpickupunits: [], endallunits: [], reviewCountyCodes: [], sgxCountyCodes: [] }

export const serverInfo = { ...lists, ...globalThis.serverInfo } as Readonly<ServerInfo>

/** Whether this deployment is one of the editions named. */
export function isEdition(...editions: Edition[]) {
  return editions.includes(serverInfo.apptype)
}
