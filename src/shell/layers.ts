import type { Component } from 'vue'
import { markRaw, shallowReactive } from 'vue'
import { wayToField } from './leadToField'
import { LostConnection } from './send'

/** Something that lies above all screens, and stays when the screen below changes. */
export interface Layer {
  id: number
  kind: 'box' | 'toast' | 'busy' | 'full'
  text?: string
  title?: string
  buttons?: string[]
  component?: Component
  props?: Record<string, unknown>
  /** The back key does not close it. */
  firm?: boolean
  /** Goes on with the work of whoever opened the layer. */
  close: (answer?: any) => void
}

export const layers = shallowReactive<Layer[]>([])

/** Nothing below it can be used. */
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

interface Telling {
  title?: string
  buttons?: string[]
  /** The part of a form that was checked, where several have the same fields. */
  within?: Element
  /** No check has failed: the reader stays where he is. */
  isNote?: boolean
}

/**
 * The standard box: a titled text that must be answered. Gives the button that was tapped, or nothing after the back key.
 * What a check found wrong leads to its field.
 */
export async function popup(text: string, { title = '提示', buttons = ['确定'], within, isNote }: Telling = {}) {
  const lead = wayToField(text, within)
  const answer = await show<string>({ kind: 'box', title, text, buttons }).closed
  if (!isNote && buttons.length === 1)
    await lead?.()
  return answer
}

/** A question with two answers; the back key means no. It names whom or what it is `about`: its neighbour in a list looks much the same. */
export async function confirm(text: string, { title = '提示', yes = '确定', no = '取消', about = '' }: { title?: string, yes?: string, no?: string, about?: string | null } = {}) {
  return await popup(about ? `${text}\n${about}` : text, { title, buttons: [no, yes] }) === yes
}

/** A message that its reader closes. After a failed check he finds himself in the field that it names, and all that is missing is marked. */
export const message = (text: string, options?: Pick<Telling, 'within' | 'isNote'>) => popup(text, options)

/** A short text that closes by itself. It takes the place of the one before. */
export function toast(text: string, ms = 2000) {
  layers.find(({ kind }) => kind === 'toast')?.close()
  return show({ kind: 'toast', text }, ms).closed
}

/**
 * Blocks the screen, under a short text, exactly as long as the work runs. What can hang, its user may cancel:
 * whoever waits for it takes that for a lost connection, and a late answer reaches nobody.
 */
export async function busy<T>(text: string, work: Promise<T> | (() => Promise<T>), { canCancel = false } = {}): Promise<T> {
  const { closed, close } = show({ kind: 'busy', text, buttons: canCancel ? ['取消'] : [], firm: !canCancel })
  try {
    return await Promise.race([
      typeof work === 'function' ? work() : work,
      closed.then((): never => { throw new LostConnection('cancelled') }),
    ])
  }
  finally {
    close()
  }
}

/** Puts a page of its own over everything. It emits `close` with an answer; a firm one must be answered. */
export function cover<T = unknown>(component: Component, props: Record<string, unknown> = {}, { firm = false, title = '' } = {}) {
  return show<T>({ kind: 'full', title, component: markRaw(component), props, firm }).closed
}

/** Closes everything that is open, as a way back to signing in does. Nobody's work goes on from here. */
export function clearLayers() {
  layers.splice(0)
}
