import type { Ref } from 'vue'
import { onMounted, watch } from 'vue'

/**
 * Leads whoever uses a keyboard, or listens to the screen, to what has just come on top:
 * a new screen is begun at its title, an earlier one goes on where it was left.
 */
export function leadFocus(element: Readonly<Ref<HTMLElement | null>>, isOnTop: () => boolean) {
  let place: Element | null = null

  function lead() {
    if (!isOnTop())
      return
    const known = element.value?.contains(place) ? place as HTMLElement : element.value?.querySelector('h1')
    known?.focus({ preventScroll: true })
  }

  // What covers the screen takes the focus away as soon as it is drawn.
  watch(isOnTop, (isNow) => {
    if (!isNow)
      place = document.activeElement
  }, { flush: 'sync' })
  watch(isOnTop, lead, { flush: 'post' })
  onMounted(lead)
}
