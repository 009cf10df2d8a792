import type { Ref } from 'vue'
import { nextTick, onMounted, watch } from 'vue'

const pressable = ['button', 'checkbox', 'radio', 'switch'].map(role => `[role="${role}"][tabindex="0"]:not(button)`).join()

/** Makes elements that only have the role of a button respond to Enter and Space. In a textarea that takes no line breaks, Enter ends the input. */
export function enableKeyboardSupport() {
  const { classList } = document.documentElement
  addEventListener('pointerdown', () => classList.remove('by-keys'), true)
  addEventListener('keydown', (event) => {
    const { key, repeat, target, isComposing } = event
    // Only users who move with Tab need to see the focus; the Enter key of an on-screen keyboard doesn't count.
    if (key === 'Tab') {
      classList.add('by-keys')
      // Read-only fields drop the focus as soon as they get it, so Tab must skip them.
      document.querySelectorAll<HTMLInputElement>('input.van-field__control, textarea.van-field__control').forEach(field => field.tabIndex = field.readOnly ? -1 : 0)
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
 * Moves the focus for keyboards and screen readers when a screen comes on top:
 * to the title of a new screen, or back to where it was in an earlier one.
 */
export function useScreenFocus(element: Readonly<Ref<HTMLElement | null>>, isOnTop: () => boolean) {
  let lastFocused: Element | null = null
  /** Whether the focus is back in the screen. Until then, another message on top must not overwrite `lastFocused`. */
  let isFocusRestored = true

  async function restoreFocus() {
    // The screen becomes visible only at the end of the update, and hidden elements can't be focused.
    await nextTick()
    if (!isOnTop())
      return
    isFocusRestored = true
    const title = element.value?.querySelector('h1')
    title?.setAttribute('tabindex', '-1')
    const focusTarget = element.value?.contains(lastFocused) ? lastFocused as HTMLElement : title
    focusTarget?.focus({ preventScroll: true })
  }

  // Runs synchronously, as whatever covers the screen takes the focus once it is rendered.
  watch(isOnTop, (isOnTopNow) => {
    if (isOnTopNow)
      isFocusRestored = false
    else if (isFocusRestored)
      lastFocused = document.activeElement
  }, { flush: 'sync' })
  watch(isOnTop, restoreFocus, { flush: 'post' })
  onMounted(restoreFocus)
}
