import { update } from 'idb-keyval'
import { $locals } from '../../shell/locals'

/** An entry of the storage ledger that is written where there is no network. */
export interface Draft {
  wastename: string
  intime: string
  createtime: string
  inboundnum: string
  yield: string
  productNum: string
  sendee: string
  storagelocation: string
  sourceworkshop: string
  leader: string
  packageType: string
  packagenum: string
  /** Who wrote it, and who handled the waste. */
  lrr: string
  jbr: string
  /** When it was saved last. A draft is known by it: its place changes when others expire. */
  ctime?: number
}

type Kept = Pick<Draft, 'ctime'>

const key = 'accountInList'
const lifetime = 24 * 3600_000

/** Changes the drafts that haven't expired, and gives what is kept then. */
async function change<T extends Kept>(edit: (drafts: T[]) => T[]) {
  let present: T[] = []
  await update<T[]>(key, (kept) => {
    // Earlier versions of the app kept them among the small records.
    const drafts = kept ?? $locals.getObject<T[]>(key)
    const lasting = Array.isArray(drafts) ? drafts.filter(({ ctime = 0 }) => ctime + lifetime > Date.now()) : []
    return present = edit(lasting)
  })
  $locals.remove(key)
  return present
}

/** In the order of their first save. */
export const keptDrafts = () => change<Draft>(drafts => drafts)

/** One that is saved again stays in its place, unless it has expired meanwhile. */
export function keepDraft(draft: Draft) {
  const saved = { ...draft, ctime: Date.now() }
  return change<Draft>(drafts => drafts.some(({ ctime }) => ctime === draft.ctime)
    ? drafts.map(kept => kept.ctime === draft.ctime ? saved : kept)
    : [...drafts, saved])
}

export const forgetDraft = ({ ctime }: Kept) => change(drafts => drafts.filter(draft => draft.ctime !== ctime))
