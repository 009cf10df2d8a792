import type { Ref } from 'vue'
import { nextTick, onMounted, watch } from 'vue'

const pressable = ['button', 'checkbox', 'radio', 'switch'].map(role => `[role="${role}"][tabindex="0"]:not(button)`).join()

/** What is a button only by name answers the keys as one. A field that grows with its text, but takes no line breaks, is left. */
export function answerKeys() {
  const { classList } = document.documentElement
  addEventListener('pointerdown', () => classList.remove('by-keys'), true)
  addEventListener('keydown', (event) => {
    const { key, repeat, target, isComposing } = event
    // Only who goes from field to field with the keys needs to see where he is: the phone's own Enter key is none of them.
    if (key === 'Tab') {
      classList.add('by-keys')
      // These texts give the focus away at once: what is typed next would go nowhere.
      document.querySelectorAll<HTMLInputElement>('input.van-field__control, textarea.van-field__control').forEach(text => text.tabIndex = text.readOnly ? -1 : 0)
    }
    if (!['Enter', ' '].includes(key) || !(target instanceof HTMLElement))
      return
    if (key === 'Enter' && !isComposing && target.matches('textarea[enterkeyhint="done"]')) {
      event.preventDefault()
      return target.blur()
    }
    if (!target.matches(pressable))
      return
    event.preventDefault()
    if (!repeat)
      target.click()
  })
}

/**
 * Leads whoever uses a keyboard, or listens to the screen, to what has just come on top:
 * a new screen is begun at its title, an earlier one goes on where it was left.
 */
export function leadFocus(element: Readonly<Ref<HTMLElement | null>>, isOnTop: () => boolean) {
  let place: Element | null = null
  /** Where a text follows another one at once, the focus hasn't been back yet. */
  let isLed = true

  async function lead() {
    // A screen is shown again at the very end of an update; what is hidden takes no focus.
    await nextTick()
    if (!isOnTop())
      return
    isLed = true
    const title = element.value?.querySelector('h1')
    title?.setAttribute('tabindex', '-1')
    const known = element.value?.contains(place) ? place as HTMLElement : title
    known?.focus({ preventScroll: true })
  }

  // What covers the screen takes the focus away as soon as it is drawn.
  watch(isOnTop, (isNow) => {
    if (isNow)
      isLed = false
    else if (isLed)
      place = document.activeElement
  }, { flush: 'sync' })
  watch(isOnTop, lead, { flush: 'post' })
  onMounted(lead)
}
