import { onScopeDispose, watch } from 'vue'
import { confirm } from './layers'
import { $locals } from './locals'
import { currentScreen, goBack, isSignIn } from './router'

type Handler = () => void

const handlers: Handler[] = []

/** Handles the back key while something is open above the screen. Returns a function that removes the handler. */
export function addBackKeyHandler(handler: Handler) {
  handlers.push(handler)
  return () => {
    const index = handlers.indexOf(handler)
    if (index >= 0)
      handlers.splice(index, 1)
  }
}

/** Lets an open picker or sheet close with the back key. */
export function closeWithBackKey(isOpen: () => boolean, close: () => void) {
  let removeHandler: (() => void) | undefined
  const update = (open: boolean) => {
    removeHandler?.()
    removeHandler = open ? addBackKeyHandler(close) : undefined
  }
  watch(isOpen, update, { immediate: true })
  onScopeDispose(() => update(false))
}

/** Hands the key to what was opened last; false when nothing is open. */
function runLastHandler() {
  const last = handlers.at(-1)
  last?.()
  return last !== undefined
}

/** The device's back key closes what is open above the screen, else goes one screen back. On the sign-in screen it exits the app. */
export async function handleBackKey(exitApp: () => void) {
  if (runLastHandler())
    return
  if (isSignIn(currentScreen.value!.name)) {
    if (await confirm('您确定要退出应用吗?', { title: '退出应用?', yes: '退出' }))
      exitApp()
    return
  }
  await goBack()
  // Going back to the sign-in screen signs the user out.
  if (isSignIn(currentScreen.value!.name))
    $locals.remove('token')
}
