import { createApp } from 'vue'
import App from './App.vue'
import { initDevice } from './device/phone'
import login from './mobile/login'
import { handleBackKey } from './shell/backKey'
import { enableKeyboardSupport } from './shell/focus'
import { HandledError } from './shell/http'
import { preloadLikelyScreens } from './shell/preloadScreens'
import { addScreens, addScreensLater, open, refreshScreen, startScreen } from './shell/router'
import './shell/touchEmulator'
import './shell/olderWebViews'
import './ui/page/theme.css'

enableKeyboardSupport()
addScreens(login)
addScreensLater(() => import('./appmain').then(({ areas }) => areas))

const app = createApp(App)
app.config.errorHandler = (error) => {
  if (!(error instanceof HandledError))
    console.error(error)
}
addEventListener('unhandledrejection', event => event.reason instanceof HandledError && event.preventDefault())

open(startScreen()).then(async (isOpen) => {
  app.mount('#app')
  // Retries until the first screen opens: without it there is nothing to tap.
  while (!isOpen)
    isOpen = await open(startScreen())
  initDevice(handleBackKey)
  preloadLikelyScreens()
})

/** Refreshes the shown data when the user returns to the app, and when the network is back, which may be a moment later. */
const refreshIfVisible = () => document.hidden || !navigator.onLine || refreshScreen()
document.addEventListener('visibilitychange', refreshIfVisible)
addEventListener('online', refreshIfVisible)

// Vue skips listeners that seem to have been added after the event, so taps get lost once the phone's clock has been set back. The check isn't needed: the app adds no listener while a tap is dispatched.
addEventListener('click', event => Object.assign(event, { _vts: Infinity }), true)

// The second click of a double click would select a word on the screen that has just opened, and Chromium can crash if that isn't drawn yet.
addEventListener('mousedown', event => event.detail > 1 && !(event.target as Element).matches('input, textarea') && event.preventDefault(), true)

/** A mobile number as people write it, and as phones copy it, with invisible characters around it. */
const phoneNumber = /^[\s\p{Cf}]*(?:(?:\+|00)?86[\s\p{Pd}]*)?1[3-9]\d[\s\p{Pd}]?\d{4}[\s\p{Pd}]?\d{4}[\s\p{Cf}]*$/u

const digitsOf = (text: string) => text.replace(/\D/g, '').replace(/^(?:00)?86(?=1\d{10}$)/, '')

// Inserts only the digits of a phone number that is pasted with spaces, dashes or the country code. Otherwise it would be cut off at 11 characters, and neither a search nor the sign-in would find it.
addEventListener('beforeinput', (event) => {
  const { data, target, cancelable } = event
  const text = data?.normalize('NFKC') ?? ''
  if (!cancelable || text.length < 2 || !((target as Element).matches('input[type=tel]') || phoneNumber.test(text)))
    return
  const digits = digitsOf(text)
  if (digits === data)
    return
  event.preventDefault()
  document.execCommand('insertText', false, digits)
})

// Numbers that an iPhone suggests above its keyboard contain spaces and don't fire `beforeinput`.
addEventListener('input', ({ target }) => {
  const field = target as HTMLInputElement
  const text = field.type === 'tel' ? field.value.normalize('NFKC') : ''
  if (/\D/.test(text) && phoneNumber.test(text))
    field.value = digitsOf(text)
}, true)

// Vant collapses a textarea to measure it when its text or the focus changes. Its field keeps its height until the next frame. Otherwise a form that is scrolled to its end would move, and the next tap would miss.
for (const type of ['focus', 'input', 'blur']) {
  addEventListener(type, ({ target }) => {
    if (!(target instanceof HTMLTextAreaElement))
      return
    const { style, offsetHeight } = target.parentElement!
    style.minHeight = `${offsetHeight}px`
    requestAnimationFrame(() => style.minHeight = '')
  }, true)
}

// A textarea grows with its text, which can push the line being typed out of view.
addEventListener('input', ({ target }) => {
  const scroller = target instanceof HTMLTextAreaElement && target.selectionEnd === target.value.length && target.closest('main, .sheet > .content')
  if (scroller)
    requestAnimationFrame(() => scroller.scrollTop += Math.max(0, target.getBoundingClientRect().bottom - scroller.getBoundingClientRect().bottom))
})

declare global {
  interface Window {
    appmain: { open: typeof open }
  }
}

// For the browser's console and the tests.
window.appmain = { open }
