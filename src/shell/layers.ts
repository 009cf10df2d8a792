import type { Component } from 'vue'
import { markRaw, shallowReactive } from 'vue'
import { prepareFieldFocus } from './fieldFocus'
import { RequestError } from './send'

/** Something that lies above all screens, and stays when the screen below changes. */
export interface Layer {
  id: number
  kind: 'box' | 'toast' | 'busy' | 'full'
  text?: string
  title?: string
  buttons?: string[]
  component?: Component
  props?: object
  /** The back key does not close it. */
  isPersistent?: boolean
  /** Closes the layer and passes the answer to the code that opened it. */
  close: (answer?: any) => void
}

export const layers = shallowReactive<Layer[]>([])

/** Whether a layer blocks everything below it. */
export const isCovering = ({ kind }: Layer) => kind !== 'toast'

let lastId = 0

function show<T>(layer: Omit<Layer, 'id' | 'close'>, ms?: number): { closed: Promise<T | undefined>, close: () => void } {
  let close!: (answer?: T) => void
  const closed = new Promise<T | undefined>((resolve) => {
    const shown: Layer = {
      ...layer,
      id: ++lastId,
      close(answer) {
        const index = layers.indexOf(shown)
        if (index >= 0)
          layers.splice(index, 1)
        resolve(answer)
      },
    }
    close = shown.close
    layers.push(shown)
  })
  if (ms)
    setTimeout(close, ms)
  return { closed, close }
}

interface PopupOptions {
  title?: string
  buttons?: string[]
  /** The part of a form that was checked, where several parts have the same fields. */
  within?: Element
  /** The text doesn't report a failed check, so closing it leads to no field. */
  isNote?: boolean
}

/**
 * The standard box: a titled text that must be answered. Returns the label of the tapped button, or nothing after the back key.
 * After a failed check, closing the box leads to the field that the text names.
 */
export async function popup(text: string, { title = '提示', buttons = ['确定'], within, isNote }: PopupOptions = {}) {
  const focusField = prepareFieldFocus(text, within)
  const answer = await show<string>({ kind: 'box', title, text, buttons }).closed
  if (!isNote && buttons.length === 1)
    await focusField?.()
  return answer
}

/** A question with two answers; the back key means no. `about` names the record that it concerns, as its neighbours in a list look much the same. */
export async function confirm(text: string, { title = '提示', yes = '确定', no = '取消', about = '' }: { title?: string, yes?: string, no?: string, about?: string | null } = {}) {
  return await popup(about ? `${text}\n${about}` : text, { title, buttons: [no, yes] }) === yes
}

/** A message that the user closes. After a failed check this leads to the field that it names, and marks all missing ones. */
export const message = (text: string, options?: Pick<PopupOptions, 'within' | 'isNote'>) => popup(text, options)

/** A short text that closes by itself. It takes the place of the one before. */
export function toast(text: string, ms = 2000) {
  layers.find(({ kind }) => kind === 'toast')?.close()
  return show({ kind: 'toast', text }, ms).closed
}

/**
 * Blocks the screen with a short text while the work runs. If `canCancel` is set and the user cancels,
 * the caller gets a `RequestError`, and a late result is ignored.
 */
export async function busy<T>(text: string, work: Promise<T> | (() => Promise<T>), { canCancel = false } = {}): Promise<T> {
  const { closed, close } = show({ kind: 'busy', text, buttons: canCancel ? ['取消'] : [], isPersistent: !canCancel })
  try {
    return await Promise.race([
      typeof work === 'function' ? work() : work,
      closed.then((): never => { throw new RequestError('cancelled') }),
    ])
  }
  finally {
    close()
  }
}

type PropsOf<C> = C extends new (...args: any) => { $props: infer Props extends object } ? Props : never

/** The answer that a dialog emits with `close`. */
type AnswerOf<C> = PropsOf<C> extends { onClose?: (answer: infer Answer) => any } ? Answer : never

/** Opens a component as a page above everything. It emits `close` with an answer; the back key doesn't close a persistent one. */
export function openDialog<C extends Component>(component: C, props: PropsOf<C>, { isPersistent = false, title = '' } = {}) {
  return show<AnswerOf<C>>({ kind: 'full', title, component: markRaw(component), props, isPersistent }).closed
}

/** Removes all layers on the way back to the sign-in screen. They stay unanswered, so the code that waits for them doesn't continue. */
export function clearLayers() {
  layers.splice(0)
}
