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

/** What one deployment sets in `settings.js`, which the main page loads before the app. Addresses end without "/". */
export interface ServerInfo {
  /** Business API. */
  webserver: string
  /** Mobile API. */
  appserver: string
  /** Folder under which uploaded files are served. */
  fileserver: string
  /** Result page of the report server, ending in "?". */
  reportserver: string
  /** Reporting page of the national transfer platform. */
  nationalpageserver: string
  /** National manifest service. */
  nationalbillserver: string
  /** National location service of the tracking without sign-in. */
  locationserver: string
  /** Reverse geocoding, and its access key. */
  geocodeserver: string
  geocodekey: string
  /** Map tiles, as "https://…/{z}/{x}/{y}.png". */
  tileserver: string
  /** Finds places by `query`, the nearest to `near` first: {"results": [{"name", "address", "lat", "lng"}]}. */
  placeserver: string
  /** District boundaries by area name. */
  boundaryserver: string
  /** The newest app package. */
  appdownload: string
  portalurl: string
  /** The version of this release. Whoever signs in is led to `appdownload` unless the server names the same one. */
  vname: string
  /** The app runs on a phone and can be closed. */
  appstatus: boolean
  apptype: Edition
  /** Name of the header that carries the encrypted time of a request. */
  timeheadername: string
  supportphone: string
  supportphone2: string
  /** First two digits of the area whose users see `supportphone2`. */
  supportprefix: string
  /** Contact address in the privacy text. */
  supportmail: string
  /** Role identifiers that the servers give regulator accounts. */
  regulatorroleids: string[]
  /** Transport units whose drivers pick up the medical waste of a whole institution, and may transport without a manifest. */
  medicalpickupunits: string[]
  /** Transport units whose drivers may end all their transports at once. */
  endallunits: string[]
  /** Counties whose authorities check requests to cross the province's border themselves, in belmar. */
  reviewCountyCodes: string[]
  /** Counties that the province administers itself, in belmar: their authorities audit as those of a city do. */
  sgxCountyCodes: string[]
  /** The operator whose year the chart screen draws. */
  chartenterprise: string
  /** The province that a regional edition serves. */
  ownprovince: string
}

declare global {
  // eslint-disable-next-line vars-on-top
  var serverInfo: ServerInfo | undefined
}

/** What only one edition needs, the others may leave out. */
const lists = { regulatorroleids: [], medicalpickupunits: [], endallunits: [], reviewCountyCodes: [], sgxCountyCodes: [] }

export const serverInfo = { ...lists, ...globalThis.serverInfo } as Readonly<ServerInfo>

/** Whether this deployment is one of the editions named. */
export function isEdition(...editions: Edition[]) {
  return editions.includes(serverInfo.apptype)
}
