import { HandledError, RequestError } from '../../shell/http'
import { send } from '../../shell/send'
import { serverInfo } from '../../shell/settings'

/** A waste on a national manifest. The names of some fields depend on the province that sent it. */
export interface NationalManifestWaste {
  fwmc?: string
  wxfwmc?: string
  fwdm?: string
  wxfwdm?: string
  xz?: string
  xt?: string
  yhcf?: string
  bzlx?: string
  bz?: string
  bzlxqt?: string
  bzsl?: string
  zysl?: string
  sfczzdcy?: string
  sfczzdcyjs?: string
  wfjsdwclyj?: string
  lyczfs?: string
  qrlyczfs?: string
  jssl?: string
}

export interface NationalManifestCarrier {
  ysdwmc?: string
  ysdwdlyszh?: string
  ysdwdz?: string
  ysdwlxrsj?: string
  jsy?: string
  jsysj?: string
  ysgj?: string
  yscph?: string
  ysqd?: string
  ysqssj?: string
  tjds?: string
  yszd?: string
  ysddsj?: string
}

/** A manifest as the national manifest service holds it. */
export interface NationalManifestDetails {
  countryPlanNo: string
  /** Number of its transfer plan. */
  zyjhbh?: string
  wfycdwmc?: string
  yjlxdh?: string
  wfycdwdz?: string
  wfycdwlxr?: string
  wfycdwlxrsj?: string
  fwycdwlxrsj?: string
  wfycrq?: string
  fwsz?: NationalManifestWaste[]
  yssz?: NationalManifestCarrier[]
  wfjsdwmc?: string
  jsqyxkz?: string
  wfjsdz?: string
  wfjsdwlxr?: string
  wfjsdwlxrsj?: string
  jsdwjsrq?: string
}

/** The service has separate paths for manifests within a province and across provinces. */
const paths = {
  province: '/commonBillList/getBillForDetails',
  across: '/commonBillList/getBillForKSAppDetails',
}

/** Loads a manifest by its national number; undefined if the service doesn't know it. With `isListed` it comes from a list and must exist, so a refusal is an error. */
export async function loadNationalManifest(kind: keyof typeof paths, countryPlanNo: string, { isListed = false } = {}) {
  const { code, message, data } = await send<NationalManifestDetails | null>(serverInfo.nationalbillserver + paths[kind], 'post', { countryPlanNo }).catch(rethrowHandled)
  if (isListed && !data && code !== '200')
    throw new HandledError(message)
  return data && Object.keys(data).length ? data : undefined
}

/** A lost connection needs no message: the screen itself shows the failure and offers a retry. */
function rethrowHandled(error: unknown): never {
  throw error instanceof RequestError ? new HandledError(error.message) : error
}
