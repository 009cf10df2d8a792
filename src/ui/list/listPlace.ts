import type { PagedRows } from './pagedList'
import { nextTick } from 'vue'
import { saved } from '../../shell/http'
import { refuseTaps, takeTaps } from '../page/refuseTaps'
import { idOf } from './pagedList'

/** How many rows are drawn and laid out together. */
export const partSize = 10

/** What scrolls an element. */
export function scrollerOf({ parentElement }: HTMLElement): HTMLElement {
  return !parentElement || /auto|scroll/.test(getComputedStyle(parentElement).overflowY) ? parentElement ?? document.body : scrollerOf(parentElement)
}

/** How much had been saved when the rows of a list were asked for. */
const savedBefore = new WeakMap<HTMLElement, number>()

/** Renews the rows around the place. What the user looks at stays where it is, also when rows came or went above it. */
export async function renewInPlace<T extends object>(list: Pick<PagedRows<T>, 'rows' | 'refresh'>, box: HTMLElement) {
  const scroller = scrollerOf(box)
  const parts = () => [...box.querySelectorAll(':scope > .rows')]
  const topOf = (element: Element) => element.getBoundingClientRect().top + scroller.scrollTop

  const { top, bottom } = scroller.getBoundingClientRect()
  const isInSight = (element: Element) => element.getBoundingClientRect().bottom > top && element.getBoundingClientRect().top < bottom
  // Rows of parts out of sight are not laid out, and would be for the question.
  const seen = parts().flatMap((part, number) => !isInSight(part)
    ? []
    : [...part.children].map((element, row) => ({ element, index: number * partSize + row })).filter(({ element }) => isInSight(element)))
  const places = seen.map(({ element, index }) => ({ id: idOf(list.rows[index]), shows: JSON.stringify(list.rows[index]), index, top: topOf(element) }))

  // The browser would do some of this by itself, but not all.
  scroller.style.overflowAnchor = 'none'
  // What was just decided on still stands where the next row will be: who goes on at once would decide on it again.
  const { count } = saved
  const isOutdated = count > (savedBefore.get(box) ?? count)
  // Where the server doesn't answer, he waits once, and not at each return.
  savedBefore.set(box, count)
  if (isOutdated)
    refuseTaps(box, 3)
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
    // A tap that was meant for one row or button may fall on its neighbour.
    if (places.some(({ shows, index }) => JSON.stringify(list.rows[index]) !== shows))
      refuseTaps(box)
    else if (isOutdated)
      takeTaps(box)
  }
  finally {
    scroller.style.overflowAnchor = ''
  }
}
