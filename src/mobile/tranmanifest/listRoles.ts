import type { Code } from '../../records/codes'
import type { Edition } from '../../records/editions'
import type { User } from '../../shell/session'
import { is } from '../../records/codes'
import { today } from '../../records/dates'
import { AppType } from '../../shell/settings'

/** The parameters with which the list is opened. */
export interface ListParams {
  /** The user's role in a transfer; regulators have none. */
  role: string | null
  /** Id of the enterprise or the driver whose manifests are listed. */
  query: string | null
  status: Code | null
  /** "tranout": the manifests that an operator sends out. */
  type: string | null
  /** "1": the operator's internal manifests, with waste from its own remote warehouse. */
  belmar: string | null
}

export interface Viewer {
  user: Pick<User, 'id' | 'account' | 'type' | 'homeAddress'>
  roles: string[]
  edition: Edition
}

/** The filter in the request. Empty fields don't narrow the list. */
export interface ManifestFilter {
  paperno: string
  resPaperno: string
  unitname: string
  junitname?: string
  wastename: string
  wastecode: string
  status: Code
  provincecode: string
  /** The remote warehouse that ships the waste, or the one that receives it. */
  warehouseId: string
  manageWarehouseId: string
  /** The producer, operator, transport unit or driver whose list it is. */
  enterid?: string | null
  jenterid?: string | null
  yenterid?: string | null
  driverid?: string | null
  hisdriverid?: string | null
  drivertel?: string
  dataSource?: Code
  isGreen?: string
  roleType?: string
  instatus?: string
  /** The day on which the operator finished the manifests. */
  jtime?: string
  belmar: string | null
}

interface ListRole {
  /** The role's own part of the filter. */
  selects: (params: ListParams, viewer: Viewer) => Partial<ManifestFilter>
  /** The role for which the server calculates the totals. */
  roleType?: string
  /** The page's subtitle, named like the entry that leads to the list. */
  about?: string
  /** Where the back arrow leads; without it, one step back. */
  home?: string
  /** The manifests are on the business API. */
  isOnBusinessApi?: boolean
}

/** By the role with which the list is opened. "sddw" is a pilot unit and "zyd" a transfer point, both for used batteries; "yfsjjd" is a driver of medical waste. */
const listRoles: Record<string, ListRole> = {
  cfqy: { home: 'productwaste', roleType: 'wxfwcsy', selects: ({ query }) => ({ enterid: query, dataSource: 'onuse' }) },
  cfqydb: { about: '待处理联单', roleType: 'wxfwcsy', selects: ({ query }) => ({ enterid: query, dataSource: 'onuse', status: 1, isGreen: '0' }) },
  jyqy: { about: '移入联单', home: 'disposalunit', roleType: 'jydw', selects: ({ query }, { edition }) => ({ jenterid: query, status: '', ...edition === AppType.OSTREL ? { dataSource: 'onuse' } : {} }) },
  jyqyOut: { about: '移出联单', home: 'disposalunit', roleType: 'wxfwcsy', selects: ({ query, status }) => ({ enterid: query, dataSource: 'onuse', status: status ?? 1 }) },
  jyqydb: { about: '待办结联单', roleType: 'jydw', selects: ({ query }) => ({ jenterid: query, status: 4 }) },
  jyqytoday: { about: '今日已办结联单', roleType: 'jydw', selects: ({ query }) => ({ jenterid: query, status: 5, jtime: today() }) },
  ysqy: { about: '派遣联单', home: 'transport', roleType: 'ysdw', selects: ({ query }) => ({ yenterid: query, status: 0 }) },
  ldgl: { about: '历史联单', roleType: 'ysdw', selects: ({ query }) => ({ yenterid: query }) },
  yszld: { about: '运输中联单', roleType: 'ysdw', selects: ({ query }) => ({ yenterid: query, status: '3' }) },
  sjjd: { about: '接单', home: 'driver', selects: ({ query }) => ({ driverid: query, status: 0 }) },
  lsldsj: { about: '历史联单', selects: ({ query }, { user }) => ({ hisdriverid: query, drivertel: user.account }) },
  yfsjjd: { home: 'driver', roleType: 'ylfwcsy', selects: ({ query }) => ({ enterid: query, status: 0, dataSource: 6 }) },
  sddw: { home: 'jUnit', isOnBusinessApi: true, selects: ({ query }, { user }) => ({ enterid: query, roleType: 'sjqy', dataSource: '2', provincecode: provinceOf(user) }) },
  zyd: { home: 'batteryTransfer', selects: ({ query }) => ({ enterid: query, dataSource: '2' }) },
  warehouse: { home: 'warehouse', selects: ({ status }, { user }) => is(status, 4) ? { manageWarehouseId: user.id, instatus: '1' } : is(status, 1) ? { warehouseId: user.id } : {} },
}

const defaultRole: ListRole = { selects: () => ({}) }

/** The subtitles of a remote warehouse's lists, by the status with which they open. */
const warehouseSubtitles: Record<string, string> = { 1: '移出联单', 4: '待办结联单' }

/** The list that a user gets. The keeper of a remote warehouse always gets that warehouse's manifests, however the list was opened. */
export function listSettingsOf(params: ListParams, viewer: Viewer) {
  const { user, roles } = viewer
  const isWarehouse = roles.includes('warehouse')
  const role = isWarehouse ? '' : params.role ?? ''
  const listName = isWarehouse ? 'warehouse' : role === 'jyqy' && params.type === 'tranout' ? 'jyqyOut' : role
  const { selects, about, home, isOnBusinessApi = false, roleType = is(user.type, 1) ? roles.join(',') : '' } = listRoles[listName] ?? defaultRole
  const subtitle = isWarehouse ? warehouseSubtitles[params.status ?? ''] : about
  const filter: ManifestFilter = {
    paperno: '',
    resPaperno: '',
    unitname: '',
    status: params.status ?? '',
    wastename: '',
    wastecode: '',
    provincecode: '',
    warehouseId: '',
    manageWarehouseId: '',
    belmar: params.belmar,
    ...selects(params, viewer),
  }
  return { role, filter, roleType, about: is(params.belmar, 1) ? '内部联单' : subtitle, home, isOnBusinessApi, isWarehouse }
}

/** An authority's province; national authorities and enterprises have none. */
export function provinceOf({ type, homeAddress }: Viewer['user']) {
  const province = homeAddress?.slice(0, 2)
  return is(type, 1) && province && province !== '00' ? `${province}0000` : ''
}
