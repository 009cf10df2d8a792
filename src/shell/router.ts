import type { Component, InjectionKey, Ref } from 'vue'
import type { Layer } from './layers'
import { computed, inject, markRaw, nextTick, reactive, ref, shallowReactive, shallowRef, toRaw, watch } from 'vue'
import { busy, layers, toast } from './layers'
import { load } from './load'
import { LostConnection } from './send'
import { AppType, isEdition } from './settings'

/** A screen as its area declares it; other screens know only its name and its parameters. */
export interface Screen {
  page: () => Promise<{ default: Component }>
  /** The parameters that the screen takes, with their defaults. */
  params?: Record<string, unknown>
  /** Stays as it was left while another screen lies above it. So does every screen with a list, without saying so. */
  held?: boolean
  /** "/" and the name, unless another one is declared. */
  address?: string
}

export type Params = Record<string, unknown>

/** One step of the way that the user came. */
export interface Step {
  /** Changes when the screen is built anew. */
  key: number
  name: string
  params: Params
  page: Component
  built: boolean
  /** How far down its user was when he left it, and at which of its slides. The copies of a step share it. */
  place: { top: number, slide?: number }
  /** Its page asked to stay as it was left. */
  held?: boolean
  /** Tells whether something is filled in that isn't saved yet, or was when the user went on to a picker. */
  isUnsaved?: () => boolean
}

const mostHeld = 8
const known = new Map<string, Screen>()
const stack = shallowReactive<Step[]>([])
/** What an expired sign-in interrupted, and whose work it is. */
const waiting = shallowRef<{ account: string, steps: Step[], above: Layer[] }>()
let lastKey = 0
let turn: Promise<unknown> = Promise.resolve()
const renewals = shallowRef(0)
let loadRest: () => Promise<unknown> = async () => {}

let previousState_name = ''
let previousState_params: Params = {}

const changes = ref(0)

/** A change of screen is under way: what was tapped on the old one has had its effect. */
export const isChanging = computed(() => changes.value > 0)

/** How the last change of screen moves: forward, as a return, or not at all. */
export const motion = shallowReactive({ kind: '' as '' | 'forward' | 'return' })

export const shown = computed(() => stack.at(-1))

/** The shown screen and the held ones below it, as they are drawn. */
export const drawn = computed(() => [...waiting.value?.steps ?? [], ...stack].filter(step => step.built))

export function screens<T extends Record<string, Screen>>(table: T): T {
  return table
}

export function declare(...areas: Record<string, Screen>[]) {
  for (const [name, screen] of areas.flatMap(area => Object.entries(area)))
    known.set(name, screen)
}

/** Declares the screens that the first one does not need, once that one stands. */
export function declareLater(areas: () => Promise<Record<string, Screen>[]>) {
  let isDeclared = false
  loadRest = async () => {
    if (!isDeclared)
      declare(...await load(areas))
    isDeclared = true
  }
}

/** Whether a screen of this name exists, as far as screens are declared by now. */
export const knows = (name = '') => known.has(name)

/** Fetches a screen that will be opened soon, and what it has in common with others. */
export async function preload(name: string) {
  await loadRest()
  await known.get(name)?.page()
}

export const startScreen = () => isEdition(AppType.FALDEN) ? 'fdLogin' : 'login'

const addressOf = (name: string) => known.get(name)?.address ?? `/${name}`

/** Where every user begins, and where his back key ends. */
export const isSignIn = (name: string) => ['/login', '/fdLogin'].includes(addressOf(name))

/** The screen to which a return would lead. What is written into its parameters shows there. */
export const screenBelow = () => stack.at(-2)

/** Whether the user is at a screen of this name, or came past it. */
export const cameBy = (screen: string) => stack.some(({ name }) => name === screen)

interface Manner {
  /** "none" for the change between the tabs of a bottom bar. */
  motion?: 'none' | 'forward' | 'return'
  /**
   * The shown screen has done its work: no way leads back into it, so that nothing is saved twice.
   * To a screen that the user came past, the way back is taken. Work over several screens is named by its first one.
   */
  isDone?: boolean | string
  /** Something was added. The list below begins anew: there it stands first, and no search hides it. */
  isAdded?: boolean
}

/** All screens by name, as `screens.ts` lists them. */
export interface Screens {}

/** A name that is written out is checked, and so are its parameters; one from a table is known only when it is opened. */
type Known<Name extends string> = string extends Name ? string : keyof Screens
type Given<Name extends string> = Name extends keyof Screens
  ? Screens[Name] extends { params: infer Declared } ? { [Key in keyof Declared]?: unknown } : Record<string, never>
  : Params

/**
 * Opens a screen by name, and tells whether it could. Opening the one directly below is a return to it;
 * opening the shown one with the same parameters changes nothing, and so does an unknown name.
 */
export function open<Name extends string>(name: Name & Known<Name>, given = {} as Given<Name>, manner: Manner = {}): Promise<boolean> {
  return inTurn(async () => {
    if (!known.has(name))
      await loadRest()
    const screen = known.get(name)
    if (!screen)
      return false
    const params = paramsOf(screen, given)
    const reach = manner.isDone ? stack.length : 1
    const earlier = stepsBelow().slice(0, reach).find(step => isAt(step, name, params))
    if (earlier)
      await returnTo(earlier, manner)
    else if (!isAt(shown.value, name, params))
      await moveOn(name, params, manner)
    return true
  })
}

/** Goes to the screen below, or to the nearest one of a name, if there is one. */
export const goBack = ({ to, ...manner }: Manner & { to?: string } = {}) => inTurn(() => returnTo(stepsBelow().find(({ name }) => !to || name === to), manner))

/** Builds the shown screen anew with its present parameters. */
export function rebuild() {
  const top = stack.at(-1)
  motion.kind = ''
  if (top)
    stack.splice(-1, 1, { ...top, key: ++lastKey, place: { top: 0 } })
}

/** Opens the screen that was left last, as it was opened then. Called twice, it ends where it began. */
export function back() {
  if (previousState_name)
    open(previousState_name, previousState_params)
}

/**
 * An expired sign-in costs nobody what he has filled in: it waits until he has signed in again.
 * So does a box that he hasn't answered: without its "保存成功" a form would seem not to be saved yet.
 */
export function interrupt(account: string) {
  if (layers.some(({ kind }) => kind === 'full') || stack.some(step => step.isUnsaved?.()))
    waiting.value = { account, steps: stack.splice(0), above: layers.filter(({ kind }) => kind === 'full' || kind === 'box') }
}

/** Goes on where this user was interrupted, if he was. What somebody else left goes. */
export function resume(account: string) {
  return inTurn(async () => {
    const left = waiting.value
    waiting.value = undefined
    if (!left || left.account !== account)
      return false
    stack.splice(0, stack.length, ...left.steps)
    remember(stack.at(-2) ?? stack[0])
    // What lies above the screen takes the back key after it.
    await nextTick()
    layers.push(...left.above)
    return true
  })
}

/** Runs each time the screen becomes the shown one, built now or held, and when it is to be renewed. */
export function onEntered(run: () => void) {
  const isShown = useIsShown()
  watch([isShown, renewals], () => isShown.value && run(), { immediate: true })
}

/** What the shown screen has from the servers may have changed: it asks again, and stays as it is. */
export function renew() {
  renewals.value++
}

/** Keeps the screen that is being set up as it was left, while another one lies above it. */
export function holdScreen() {
  const step = inject(stepKey, undefined)
  if (step)
    step.held = true
}

export const stepKey: InjectionKey<Step> = Symbol('step')

/** The screen's own element: what opens above a screen belongs into it, and hides with it. */
export const stepElementKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('step element')

/** Whether the screen that asks is the shown one; a late reply opens nothing from elsewhere. What covers all screens is always shown. */
export function useIsShown() {
  const step = inject(stepKey, undefined)
  return computed(() => !step || shown.value?.key === step.key)
}

/** One change after the other. A screen whose files don't come is told, and the shown one stays. */
function inTurn<T>(change: () => Promise<T>) {
  const done = turn.then(change).catch((error) => {
    if (!(error instanceof LostConnection))
      throw error
    toast('页面加载失败，请检查网络后重试', 3000)
    return false as const
  })
  turn = block(done.catch(() => {}))
  return done
}

/** A quick second tap must not save again what the first one saved; who waits longer sees why. */
async function block(change: Promise<unknown>) {
  changes.value++
  const timer = setTimeout(busy, 200, '加载中...', change)
  await change
  clearTimeout(timer)
  changes.value--
}

async function moveOn(name: string, params: Params, { motion: kind = 'forward', isDone }: Manner) {
  const page = await pageOf(known.get(name)!)
  leave()
  if (isDone === true)
    stack.pop()
  // Who didn't come by that screen leaves the shown one: the index is -1.
  else if (isDone)
    stack.splice(stack.map(step => step.name).lastIndexOf(isDone))
  if (isSignIn(name))
    stack.splice(0)
  stack.push({ key: ++lastKey, name, params, page, built: true, place: { top: 0 } })
  motion.kind = kind === 'none' ? '' : kind
}

/** The way that the user came, the last step first. */
const stepsBelow = () => stack.slice(0, -1).reverse()

async function returnTo(earlier: Step | undefined, { motion: kind = 'return', isAdded }: Manner) {
  if (!earlier)
    return
  const page = earlier.built ? earlier.page : await pageOf(known.get(earlier.name)!)
  remember(stack.at(-1)!)
  stack.splice(stack.indexOf(earlier), stack.length, earlier.built && !isAdded ? earlier : { ...earlier, page, key: ++lastKey, built: true })
  motion.kind = kind === 'none' ? '' : kind
}

function leave() {
  const left = stack.at(-1)
  if (!left)
    return
  remember(left)
  if (!known.get(left.name)?.held && !left.held)
    drop(left)
  const held = stack.filter(step => step.built)
  if (held.length > mostHeld)
    drop(held[0])
}

function drop(step: Step) {
  const wasUnsaved = !!step.isUnsaved?.()
  stack.splice(stack.indexOf(step), 1, { ...step, built: false, isUnsaved: () => wasUnsaved })
}

function remember({ name, params }: Step) {
  previousState_name = name
  previousState_params = params
}

async function pageOf(screen: Screen) {
  const { default: page } = await load(screen.page)
  // A parameter that the page does not name must not land on its root element.
  Object.assign(page, { inheritAttrs: false })
  return markRaw(page)
}

function paramsOf({ params = {} }: Screen, given: Params) {
  const taken = Object.entries(params).map(([name, usual]) => [name, given[name] ?? copyOf(usual)])
  return reactive(Object.fromEntries(taken)) as Params
}

/** Defaults are plain records. */
const copyOf = (usual: unknown) => usual === undefined ? undefined : JSON.parse(JSON.stringify(usual))

const isAt = (step: Step | undefined, name: string, params: Params) => step?.name === name && same(step.params, params)

/** Equal field by field. */
function same(one: unknown, other: unknown): boolean {
  const [a, b] = [toRaw(one), toRaw(other)]
  if (Object.is(a, b))
    return true
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object')
    return false
  const keys = Object.keys(a)
  return keys.length === Object.keys(b).length
    && keys.every(key => key in b && same((a as Params)[key], (b as Params)[key]))
}
