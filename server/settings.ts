import type { Edition } from '../src/records/editions'
import type { ServerInfo } from '../src/shell/settings'
import { regulatorRole } from './peopleSeed'

/** The support number of each edition; two editions show none. */
const supportPhones: Partial<Record<Edition, string>> = {
  R37: '010-55550137',
  morvek: '0660-5550101',
  falden: '0660-5550102',
  pelvar: '0660-5550103',
  dunmar: '0660-5550104',
}

export const appVersion = '4.6.7'

/** Counties of belmar whose authorities review cross-province transfer requests themselves. */
export const reviewCountyCodes = ['660101', '660103']

export const ownProvince = '660000'

/** Counties of belmar that the province administers itself. */
export const sgxCountyCodes = ['660202']

/** The password of a newly added driver, and of any driver after a reset, is this prefix followed by their phone number. */
export const driverPasswordPrefix = 'Sj@'

const personalCodeKey = '52049173'

/** `settings.js` of an edition; all server addresses are on the host that the page was opened from. */
export function settingsOf(edition: Edition) {
  const settings: Omit<ServerInfo, Servers> & { personalCodeKey: string } = {
    geocodekey: 'demo',
    vname: appVersion,
    appstatus: true,
    apptype: edition,
    timeheadername: '5d1f2c6e9a7b4830b1c7e0d94f62a358',
    supportphone: supportPhones[edition] ?? '',
    supportphone2: '0660-5550137',
    supportprefix: '66',
    issuer: '',
    supportmail: 'service@example.cn',
    regulatorroleids: [regulatorRole],
    medicalpickupunits: ['E3001'],
    endallunits: ['E3001'],
    reviewCountyCodes,
    sgxCountyCodes,
    chartenterprise: 'E2001',
    ownprovince: ownProvince,
    // For the screens of the first generation only.
    personalCodeKey,
  }
  return `const base = \`\${location.origin}/${edition}\`
globalThis.serverInfo = Object.freeze({
  ...${JSON.stringify(settings, null, 2)},
  ${Object.entries(servers).map(([name, path]) => `${name}: \`\${base}${path}\``).join(',\n  ')}
})
`
}

const servers = {
  webserver: '/web',
  appserver: '/app',
  fileserver: '/files',
  reportserver: '/report?',
  nationalpageserver: '/national',
  nationalbillserver: '/national',
  locationserver: '/location',
  geocodeserver: '/map',
  tileserver: '/map/tiles/{z}/{x}/{y}.png',
  placeserver: '/map/place',
  boundaryserver: '/map/boundary',
  appdownload: '/download',
  portalurl: '/portal',
  // For the screens of the first generation only.
  server: '/legacy',
  path: '/legacy',
  uploadFolder: '/files',
}

type Servers = keyof typeof servers
