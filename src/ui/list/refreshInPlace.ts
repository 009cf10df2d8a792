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
const saveCountAtRequest = new WeakMap<HTMLElement, number>()

/** Refreshes the rows around the scroll position. The visible ones stay in place, even if rows were added or removed above them. */
export async function refreshInPlace<T extends object>(list: Pick<PagedRows<T>, 'rows' | 'refresh'>, box: HTMLElement) {
  const scroller = scrollerOf(box)
  const parts = () => [...box.querySelectorAll(':scope > .rows')]
  const topOf = (element: Element) => element.getBoundingClientRect().top + scroller.scrollTop

  const { top, bottom } = scroller.getBoundingClientRect()
  const isVisible = (element: Element) => element.getBoundingClientRect().bottom > top && element.getBoundingClientRect().top < bottom
  // The rows of hidden parts have no layout yet, and measuring them would force one.
  const visibleRows = parts().flatMap((part, number) => !isVisible(part)
    ? []
    : [...part.children].map((element, row) => ({ element, index: number * partSize + row })).filter(({ element }) => isVisible(element)))
  const rowsBefore = visibleRows.map(({ element, index }) => ({ id: idOf(list.rows[index]), shows: JSON.stringify(list.rows[index]), index, top: topOf(element) }))

  // The browser's own scroll anchoring covers only some of these cases.
  scroller.style.overflowAnchor = 'none'
  // After a save, the row that was just handled is still where the next one will be: a quick tap would handle it again.
  const { count } = saveCounter
  const isOutdated = count > (saveCountAtRequest.get(box) ?? count)
  // If the server doesn't respond, the user has to wait only once, not on each return.
  saveCountAtRequest.set(box, count)
  if (isOutdated)
    blockTaps(box, 3)
  try {
    await list.refresh([visibleRows[0]?.index ?? 0, visibleRows.at(-1)?.index ?? 0])
    await nextTick()
    const ids = list.rows.map(idOf)
    const anchor = rowsBefore.find(({ id }) => id && ids.includes(id))
    if (anchor && scroller.scrollTop) {
      // Several rows may be about one record.
      const index = ids[anchor.index] === anchor.id ? anchor.index : ids.indexOf(anchor.id)
      const element = parts()[Math.floor(index / partSize)]?.children[index % partSize]
      scroller.scrollTop += element ? topOf(element) - anchor.top : 0
    }
    // The rows have changed under the finger: a tap could hit the wrong one.
    if (rowsBefore.some(({ shows, index }) => JSON.stringify(list.rows[index]) !== shows))
      blockTaps(box)
    else if (isOutdated)
      allowTaps(box)
  }
  finally {
    scroller.style.overflowAnchor = ''
  }
}
