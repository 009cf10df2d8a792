import type { Ref } from 'vue'
import type { Step } from '../../shell/router'
import { computed, inject, onScopeDispose, ref } from 'vue'
import { closeWithBackKey } from '../../shell/backKey'
import { confirm, isCovering, layers } from '../../shell/layers'
import { goBack, onEntered, stepKey, useIsShown } from '../../shell/router'
import { ofScreen } from './ofScreen'

const formsOfScreen = ofScreen(() => new Set<Ref<boolean>>())

/** Tells whether anything that was filled in on the screen isn't saved yet. */
export function useIsUnsaved() {
  const forms = formsOfScreen()
  return () => [...forms].some(({ value }) => value)
}

/** Leads away from the screen, unless its user goes on with what he hasn't saved yet. */
export function useLeave() {
  const isUnsaved = useIsUnsaved()
  return async (go: () => unknown) => {
    if (!isUnsaved() || await mayDrop())
      go()
  }
}

/** What a form holds, for a comparison. That a field writes a number as a text is no input. */
export const writtenOf = (content: unknown): string | undefined => JSON.stringify(content, (_, value) => typeof value === 'number' ? String(value) : value)

/**
 * What is filled in on a screen: neither its arrow nor the back key leaves it unasked before it is saved.
 * What was there before the user's first tap is no input of his, unless it is known what the form held at `first`;
 * `settle` takes the content as it stands.
 */
export function unsaved(content: () => unknown, first?: string) {
  const isShown = useIsShown()
  const written = computed(() => writtenOf(content()))
  const saved = ref(first)
  const isUnsaved = computed(() => saved.value !== undefined && written.value !== saved.value)
  const settle = () => saved.value = written.value

  function begin() {
    if (isShown.value && saved.value === undefined && !layers.some(isCovering))
      settle()
  }
  const events = ['click', 'input']
  events.forEach(event => addEventListener(event, begin, true))

  const forms = formsOfScreen()
  forms.add(isUnsaved)
  inject(stepKey, {} as Step).isUnsaved = useIsUnsaved()
  onScopeDispose(() => {
    events.forEach(event => removeEventListener(event, begin, true))
    forms.delete(isUnsaved)
  })

  const leave = useLeave()
  // From the beginning: what opens above the screen takes the key first.
  closeWithBackKey(() => isShown.value, () => leave(goBack))

  /** Makes a change that is no input of the user's: the server has it already, or gave it. */
  function accept(change: () => void) {
    const wasSaved = !isUnsaved.value
    change()
    if (wasSaved)
      settle()
  }

  /** What the form fills in by itself, such as its time: who finds it later, and not begun, finds it anew. */
  function untilBegun(fillIn: () => void) {
    const fillInAnew = () => isUnsaved.value || accept(fillIn)
    onEntered(fillInAnew)
    // Without a network no screen is renewed when the phone is taken out.
    document.addEventListener('visibilitychange', fillInAnew)
    onScopeDispose(() => document.removeEventListener('visibilitychange', fillInAnew))
  }

  return { isUnsaved, settle, accept, leave, untilBegun }
}

/** For a screen whose content outlives it: nobody who leaves it is asked, but it waits for whoever has to sign in again. */
export function waitForSignIn() {
  inject(stepKey, {} as Step).isUnsaved = () => true
}

export const mayDrop = () => confirm('填写的内容尚未保存，是否离开？')
