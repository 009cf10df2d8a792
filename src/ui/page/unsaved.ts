import type { Ref } from 'vue'
import type { StackEntry } from '../../shell/router'
import { computed, inject, onScopeDispose, ref } from 'vue'
import { closeWithBackKey } from '../../shell/backKey'
import { confirm, isCovering, layers } from '../../shell/layers'
import { goBack, onScreenShown, screenKey, useIsShown } from '../../shell/router'
import { perScreen } from './perScreen'

const unsavedFlagsOfScreen = perScreen(() => new Set<Ref<boolean>>())

/** Returns a function that tells whether the screen has unsaved input. */
export function useIsUnsaved() {
  const unsavedFlags = unsavedFlagsOfScreen()
  return () => [...unsavedFlags].some(({ value }) => value)
}

/** Returns a function that leaves the screen; if there is unsaved input, it asks first. */
export function useLeave() {
  const isUnsaved = useIsUnsaved()
  return async (go: () => unknown) => {
    if (!isUnsaved() || await confirmDiscard())
      go()
  }
}

/** The content of a form as text, to detect changes. Numbers equal their text, and null an empty string, because fields turn them into strings. */
export const snapshotOf = (content: unknown): string | undefined => JSON.stringify(content, (_, value) => typeof value === 'number' || value === null ? String(value ?? '') : value)

/**
 * Protects the input on a screen: the back button and the back key ask before unsaved input is lost.
 * The content at the user's first tap counts as saved, unless the saved content is given as `initialSnapshot`;
 * `markSaved` marks the current content as saved.
 */
export function useUnsavedGuard(content: () => unknown, initialSnapshot?: string) {
  const isShown = useIsShown()
  const currentSnapshot = computed(() => snapshotOf(content()))
  const savedSnapshot = ref(initialSnapshot)
  const isUnsaved = computed(() => savedSnapshot.value !== undefined && currentSnapshot.value !== savedSnapshot.value)
  const markSaved = () => savedSnapshot.value = currentSnapshot.value

  function takeFirstSnapshot() {
    if (isShown.value && savedSnapshot.value === undefined && !layers.some(isCovering))
      markSaved()
  }
  const events = ['click', 'input']
  events.forEach(event => addEventListener(event, takeFirstSnapshot, true))

  const unsavedFlags = unsavedFlagsOfScreen()
  unsavedFlags.add(isUnsaved)
  inject(screenKey, {} as StackEntry).isUnsaved = useIsUnsaved()
  onScopeDispose(() => {
    events.forEach(event => removeEventListener(event, takeFirstSnapshot, true))
    unsavedFlags.delete(isUnsaved)
  })

  const leave = useLeave()
  // Registered at once, because what opens above the screen later must get the back key first.
  closeWithBackKey(() => isShown.value, () => leave(goBack))

  /** Applies a change that isn't user input, because the server has it already or sent it. */
  function applyAsSaved(change: () => void) {
    const wasSaved = !isUnsaved.value
    change()
    if (wasSaved)
      markSaved()
  }

  /** Fills in values such as the current time, again whenever the screen is shown, until the user has entered something. */
  function prefillUntilEdited(fillIn: () => void) {
    const refill = () => isUnsaved.value || applyAsSaved(fillIn)
    onScreenShown(refill)
    // Offline, `onScreenShown` doesn't run when the app comes back to the foreground.
    document.addEventListener('visibilitychange', refill)
    onScopeDispose(() => document.removeEventListener('visibilitychange', refill))
  }

  return { isUnsaved, markSaved, applyAsSaved, leave, prefillUntilEdited }
}

/** For a screen whose input is kept elsewhere: leaving it asks nothing, but after an expired sign-in the screen is restored. */
export function restoreAfterSignIn() {
  inject(screenKey, {} as StackEntry).isUnsaved = () => true
}

export const confirmDiscard = () => confirm('填写的内容尚未保存，是否离开？')
