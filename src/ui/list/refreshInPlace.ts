import type { PagedRows } from './pagedList'
import { nextTick } from 'vue'
import { saveCounter } from '../../shell/http'
import { allowTaps, blockTaps } from '../page/blockTaps'
import { idOf } from './pagedList'

/** How many rows a `ListPart` has. */
export const partSize = 10

/** The scroll container of an element. */
export function scrollerOf({ parentElement }: HTMLElement): HTMLElement {
  return !parentElement || /auto|scroll/.test(getComputedStyle(parentElement).overflowY) ? parentElement ?? document.body : scrollerOf(parentElement)
}

/** The value of `saveCounter.count` when the rows of a list were last requested. */
const savedBefore = new WeakMap<HTMLElement, number>()

/** Refreshes the rows around the scroll position. The visible ones stay in place, even if rows were added or removed above them. */
export async function refreshInPlace<T extends object>(list: Pick<PagedRows<T>, 'rows' | 'refresh'>, box: HTMLElement) {
  const scroller = scrollerOf(box)
  const parts = () => [...box.querySelectorAll(':scope > .rows')]
  const topOf = (element: Element) => element.getBoundingClientRect().top + scroller.scrollTop

  const { top, bottom } = scroller.getBoundingClientRect()
  const isInSight = (element: Element) => element.getBoundingClientRect().bottom > top && element.getBoundingClientRect().top < bottom
  // The rows of hidden parts have no layout yet, and measuring them would force one.
  const seen = parts().flatMap((part, number) => !isInSight(part)
    ? []
    : [...part.children].map((element, row) => ({ element, index: number * partSize + row })).filter(({ element }) => isInSight(element)))
  const places = seen.map(({ element, index }) => ({ id: idOf(list.rows[index]), shows: JSON.stringify(list.rows[index]), index, top: topOf(element) }))

  // The browser's own scroll anchoring covers only some of these cases.
  scroller.style.overflowAnchor = 'none'
  // After a save, the row that was just handled is still where the next one will be: a quick tap would handle it again.
  const { count } = saveCounter
  const isOutdated = count > (savedBefore.get(box) ?? count)
  // If the server doesn't respond, the user has to wait only once, not on each return.
  savedBefore.set(box, count)
  if (isOutdated)
    blockTaps(box, 3)
  try {
    await list.refresh([seen[0]?.index ?? 0, seen.at(-1)?.index ?? 0])
    await nextTick()
    const ids = list.rows.map(idOf)
    const lasting = places.find(({ id }) => id && ids.includes(id))
    if (lasting && scroller.scrollTop) {
      // Several rows may be about one record.
      const index = ids[lasting.index] === lasting.id ? lasting.index : ids.indexOf(lasting.id)
      const element = parts()[Math.floor(index / partSize)]?.children[index % partSize]
      scroller.scrollTop += element ? topOf(element) - lasting.top : 0
    }
    // The rows have changed under the finger: a tap could hit the wrong one.
    if (places.some(({ shows, index }) => JSON.stringify(list.rows[index]) !== shows))
      blockTaps(box)
    else if (isOutdated)
      allowTaps(box)
  }
  finally {
    scroller.style.overflowAnchor = ''
  }
}
