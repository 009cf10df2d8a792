import { update } from 'idb-keyval'
import { $locals } from '../../shell/locals'

/** A storage entry that was written offline. */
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
  /** When it was last saved. It identifies the draft, whose index changes when others expire. */
  ctime?: number
}

type DraftId = Pick<Draft, 'ctime'>

/** In IndexedDB. Earlier versions of the app used the same key in `localStorage`, where removed drafts can reappear after the app is killed. */
const key = 'accountInList'
/** In `localStorage`, for a phone too full to write to IndexedDB: the drafts, and the content of IndexedDB that they replace. They are valid as long as that hasn't changed. */
const fallbackKey = 'accountInListSpare'
const lifetime = 24 * 3600_000

/** Edits the drafts that haven't expired, and returns the result. */
async function change<T extends DraftId>(edit: (drafts: T[]) => T[]) {
  let result = undefined as T[] | undefined
  let replaced: string | undefined
  try {
    await update<T[]>(key, (stored) => {
      replaced = JSON.stringify(stored)
      const fallback = $locals.getObject<{ replaced?: string, drafts: T[] }>(fallbackKey)
      const drafts = fallback && fallback.replaced === replaced ? fallback.drafts : stored ?? $locals.getObject<T[]>(key)
      const unexpired = Array.isArray(drafts) ? drafts.filter(({ ctime = 0 }) => ctime + lifetime > Date.now()) : []
      return result = edit(unexpired)
    })
    $locals.remove(fallbackKey)
    $locals.remove(key)
  }
  catch (error) {
    if (!result)
      throw error
    $locals.setObject(fallbackKey, { replaced, drafts: result })
  }
  return result!
}

/** In the order of their first save. */
export const loadDrafts = () => change<Draft>(drafts => drafts)

/** One that is saved again stays in its place, unless it has expired meanwhile. */
export function saveDraft(draft: Draft) {
  const saved = { ...draft, ctime: Date.now() }
  return change<Draft>(drafts => drafts.some(({ ctime }) => ctime === draft.ctime)
    ? drafts.map(stored => stored.ctime === draft.ctime ? saved : stored)
    : [...drafts, saved])
}

export const deleteDraft = ({ ctime }: DraftId) => change(drafts => drafts.filter(draft => draft.ctime !== ctime))
