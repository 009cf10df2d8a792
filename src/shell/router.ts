import type { Component, InjectionKey, Ref } from 'vue'
import type { Layer } from './layers'
import { computed, inject, markRaw, nextTick, reactive, ref, shallowReactive, shallowRef, toRaw, watch } from 'vue'
import { busy, layers, toast } from './layers'
import { load } from './load'
import { RequestError } from './send'
import { AppType, isEdition } from './settings'

/** A screen as its area declares it; other screens know only its name and its parameters. */
export interface Screen {
  page: () => Promise<{ default: Component }>
  /** The parameters that the screen takes, with their defaults. */
  params?: Record<string, unknown>
  /** The screen stays mounted while another one lies above it. Screens with a paged list do so without this. */
  keepMounted?: boolean
  /** The screen is for signing in. No other screen lies below it. */
  isSignIn?: boolean
}

export type Params = Record<string, unknown>

/** An entry of the navigation stack. */
export interface StackEntry {
  /** Changes when the screen is built anew. */
  key: number
  name: string
  params: Params
  page: Component
  isMounted: boolean
  /** The scroll position and the slide at which the user left the screen. Copies of an entry share this object. */
  scrollPosition: { top: number, slide?: number }
  /** The page asked to stay mounted while another screen lies above it. */
  keepMounted?: boolean
  /** Whether the screen has unsaved input, or had some when it was unmounted. */
  isUnsaved?: () => boolean
}

const maxMounted = 8
const screensByName = new Map<string, Screen>()
const stack = shallowReactive<StackEntry[]>([])
/** The screens and layers that an expired sign-in interrupted, and the account they belong to. */
const suspended = shallowRef<{ account: string, entries: StackEntry[], above: Layer[] }>()
let lastKey = 0
let queue: Promise<unknown> = Promise.resolve()
const refreshCount = shallowRef(0)
let loadRemainingScreens: () => Promise<unknown> = async () => {}

let previousState_name = ''
let previousState_params: Params = {}

const runningChanges = ref(0)

/** Whether the screen is changing. Further taps on the old one are ignored meanwhile. */
export const isChanging = computed(() => runningChanges.value > 0)

/** The animation of the last screen change: forward, return or none. */
export const motion = shallowReactive({ kind: '' as '' | 'forward' | 'return' })

export const currentScreen = computed(() => stack.at(-1))

/** All mounted screens: the shown one, those kept mounted below it, and those that an expired sign-in interrupted. */
export const mountedScreens = computed(() => [...suspended.value?.entries ?? [], ...stack].filter(entry => entry.isMounted))

/** The pages' own types are left open here: they depend on their templates, which use the names of all screens. */
export function screens<T extends Record<string, Omit<Screen, 'page'> & { page: () => Promise<object> }>>(table: T): T {
  return table
}

export function addScreens(...areas: Record<string, Screen>[]) {
  for (const [name, screen] of areas.flatMap(area => Object.entries(area)))
    screensByName.set(name, screen)
}

/** Declares the screens that aren't needed at the start. They are loaded when one of them is first opened or preloaded. */
export function addScreensLater(areas: () => Promise<Record<string, Screen>[]>) {
  let isDeclared = false
  loadRemainingScreens = async () => {
    if (!isDeclared)
      addScreens(...await load(areas))
    isDeclared = true
  }
}

/** Whether a screen of this name exists, as far as screens are declared by now. */
export const hasScreen = (name = '') => screensByName.has(name)

/** Loads the files of a screen that will be opened soon. */
export async function preload(name: string) {
  await loadRemainingScreens()
  await screensByName.get(name)?.page()
}

export const startScreen = () => isEdition(AppType.FALDEN) ? 'fdLogin' : 'login'

export const isSignIn = (name: string) => !!screensByName.get(name)?.isSignIn

/** The screen to which `goBack` returns. It shows any change made to its parameters. */
export const screenBelow = () => stack.at(-2)

/** Whether a screen of this name is shown or lies below the shown one. */
export const isInStack = (screen: keyof Screens) => stack.some(({ name }) => name === screen)

interface NavigationOptions {
  /** "none" for the change between the tabs of a bottom bar. */
  motion?: 'none' | 'forward' | 'return'
  /**
   * The shown screen has done its work and leaves the stack, so that nothing is saved twice.
   * If the screen to open is already in the stack with the same parameters, the user returns to it. If the work took several screens, pass the name of the first one.
   */
  replace?: boolean | keyof Screens
  /** A record was added. The list below is rebuilt, so that the record comes first and no search hides it. */
  hasNewRecord?: boolean
}

/** All screens by name, as `screens.ts` lists them. */
export interface Screens {}

/** The name of a screen. A literal one is checked at compile time, a computed one only when the screen is opened. */
export type ScreenName<Name extends string> = string extends Name ? Name : keyof Screens

/** The parameters that a screen declares, with the types of its page's props. With a computed name, any are accepted. */
export type ScreenParams<Name extends string> = Name extends keyof Screens
  ? Screens[Name] extends { params: infer Declared, page: () => Promise<{ default: new (...args: any[]) => { $props: infer Props } }> }
    ? { [Key in keyof Declared]?: Key extends keyof Props ? Props[Key] : unknown }
    : Record<string, never>
  : Params

/** A screen with its parameters, for tables of tiles. */
export type Destination = { [Name in keyof Screens]: { opens: Name, params?: ScreenParams<Name> } }[keyof Screens]

/**
 * Opens a screen by name; false if the name is unknown or the screen can't be loaded.
 * If the shown screen or the one directly below has this name and the same parameters, that one is shown instead of a new one.
 */
export function open<Name extends string>(name: ScreenName<Name>, passedParams = {} as ScreenParams<Name>, options: NavigationOptions = {}): Promise<boolean> {
  return enqueue(async () => {
    if (!screensByName.has(name))
      await loadRemainingScreens()
    const screen = screensByName.get(name)
    if (!screen)
      return false
    const params = paramsOf(screen, passedParams)
    const searchDepth = options.replace ? stack.length : 1
    const earlier = entriesBelow().slice(0, searchDepth).find(entry => matches(entry, name, params))
    if (earlier)
      await returnTo(earlier, options)
    else if (!matches(currentScreen.value, name, params))
      await pushScreen(name, params, options)
    return true
  })
}

/** Returns to the screen below, or to the nearest one with the name `to`, if there is one. */
export const goBack = ({ to, ...options }: NavigationOptions & { to?: keyof Screens } = {}) => enqueue(() => returnTo(entriesBelow().find(({ name }) => !to || name === to), options))

/** Builds the shown screen anew with its present parameters. */
export function rebuildScreen() {
  const top = stack.at(-1)
  motion.kind = ''
  if (top)
    stack.splice(-1, 1, { ...top, key: ++lastKey, scrollPosition: { top: 0 } })
}

/** Opens the previously shown screen again, with the same parameters. Called twice, it ends where it began. */
export function back() {
  if (previousState_name)
    open(previousState_name, previousState_params)
}

/**
 * Keeps unsaved input when the sign-in expires, until the user has signed in again.
 * Boxes that they haven't answered are kept, too: without its "保存成功" a form would seem not to be saved yet.
 */
export function suspendScreens(account: string) {
  if (layers.some(({ kind }) => kind === 'full') || stack.some(entry => entry.isUnsaved?.()))
    suspended.value = { account, entries: stack.splice(0), above: layers.filter(({ kind }) => kind === 'full' || kind === 'box') }
}

/** Restores what `suspendScreens` kept, if it belongs to this account, and tells whether it did. Another user's input is dropped. */
export function resumeScreens(account: string) {
  return enqueue(async () => {
    const interrupted = suspended.value
    suspended.value = undefined
    if (!interrupted || interrupted.account !== account)
      return false
    stack.splice(0, stack.length, ...interrupted.entries)
    setPreviousState(stack.at(-2) ?? stack[0])
    // Layers must register for the back key after the screen, so that they get it first.
    await nextTick()
    layers.push(...interrupted.above)
    return true
  })
}

/** Calls `run` each time the screen is shown, whether new or returned to, and on each `refreshScreen`. */
export function onScreenShown(run: () => void) {
  const isShown = useIsShown()
  watch([isShown, refreshCount], () => isShown.value && run(), { immediate: true })
}

/** Makes the shown screen request its data again, without rebuilding it. */
export function refreshScreen() {
  refreshCount.value++
}

/** Called in a component's setup: keeps its screen mounted while another one lies above it. */
export function keepScreenMounted() {
  const entry = inject(screenKey, undefined)
  if (entry)
    entry.keepMounted = true
}

export const screenKey: InjectionKey<StackEntry> = Symbol('screen')

/** The screen's root element. Sheets are teleported into it, so that they are hidden together with the screen. */
export const screenElementKey: InjectionKey<Readonly<Ref<HTMLElement | null>>> = Symbol('screen element')

/** Whether the component's screen is the shown one, so that a late reply opens nothing from a hidden screen. Always true in a layer above the screens. */
export function useIsShown() {
  const entry = inject(screenKey, undefined)
  return computed(() => !entry || currentScreen.value?.key === entry.key)
}

/** Runs screen changes one after the other. If a screen's files can't be loaded, the user is told and the shown screen stays. */
function enqueue<T>(change: () => Promise<T>) {
  const result = queue.then(change).catch((error) => {
    if (!(error instanceof RequestError))
      throw error
    toast('页面加载失败，请检查网络后重试', 3000)
    return false as const
  })
  queue = blockTapsDuring(result.catch(() => {}))
  return result
}

/** Blocks taps during a screen change, so that a double tap doesn't save twice. A slow change shows a loading text. */
async function blockTapsDuring(change: Promise<unknown>) {
  runningChanges.value++
  const timer = setTimeout(busy, 200, '加载中...', change)
  await change
  clearTimeout(timer)
  runningChanges.value--
}

async function pushScreen(name: string, params: Params, { motion: kind = 'forward', replace }: NavigationOptions) {
  const page = await pageOf(screensByName.get(name)!)
  leaveScreen()
  if (replace === true)
    stack.pop()
  // If that screen isn't in the stack, the index is -1, which removes the shown one.
  else if (replace)
    stack.splice(stack.map(entry => entry.name).lastIndexOf(replace))
  if (isSignIn(name))
    stack.splice(0)
  stack.push({ key: ++lastKey, name, params, page, isMounted: true, scrollPosition: { top: 0 } })
  motion.kind = kind === 'none' ? '' : kind
}

/** The entries below the shown one, nearest first. */
const entriesBelow = () => stack.slice(0, -1).reverse()

async function returnTo(earlier: StackEntry | undefined, { motion: kind = 'return', hasNewRecord }: NavigationOptions) {
  if (!earlier)
    return
  const page = earlier.isMounted ? earlier.page : await pageOf(screensByName.get(earlier.name)!)
  setPreviousState(stack.at(-1)!)
  stack.splice(stack.indexOf(earlier), stack.length, earlier.isMounted && !hasNewRecord ? earlier : { ...earlier, page, key: ++lastKey, isMounted: true })
  motion.kind = kind === 'none' ? '' : kind
}

function leaveScreen() {
  const top = stack.at(-1)
  if (!top)
    return
  setPreviousState(top)
  if (!screensByName.get(top.name)?.keepMounted && !top.keepMounted)
    unmount(top)
  const mounted = stack.filter(entry => entry.isMounted)
  if (mounted.length > maxMounted)
    unmount(mounted[0])
}

function unmount(entry: StackEntry) {
  const wasUnsaved = !!entry.isUnsaved?.()
  stack.splice(stack.indexOf(entry), 1, { ...entry, isMounted: false, isUnsaved: () => wasUnsaved })
}

function setPreviousState({ name, params }: StackEntry) {
  previousState_name = name
  previousState_params = params
}

async function pageOf(screen: Screen) {
  const { default: page } = await load(screen.page)
  // A parameter that the page doesn't declare must not end up on its root element.
  Object.assign(page, { inheritAttrs: false })
  return markRaw(page)
}

function paramsOf({ params = {} }: Screen, passedParams: Params) {
  const entries = Object.entries(params).map(([name, defaultValue]) => [name, passedParams[name] ?? copyOf(defaultValue)])
  return reactive(Object.fromEntries(entries)) as Params
}

/** Defaults are plain data, so JSON can copy them. */
const copyOf = (defaultValue: unknown) => defaultValue === undefined ? undefined : JSON.parse(JSON.stringify(defaultValue))

const matches = (entry: StackEntry | undefined, name: string, params: Params) => entry?.name === name && isEqual(entry.params, params)

/** Equal field by field. */
function isEqual(one: unknown, other: unknown): boolean {
  const [a, b] = [toRaw(one), toRaw(other)]
  if (Object.is(a, b))
    return true
  if (!a || !b || typeof a !== 'object' || typeof b !== 'object')
    return false
  const keys = Object.keys(a)
  return keys.length === Object.keys(b).length
    && keys.every(key => key in b && isEqual((a as Params)[key], (b as Params)[key]))
}
