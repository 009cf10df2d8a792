import { createApp } from 'vue'
import App from './App.vue'
import { exitApp, startPhone } from './device/phone'
import login from './mobile/login'
import { pressBack } from './shell/backKey'
import { answerKeys } from './shell/focus'
import { Stopped } from './shell/http'
import { insistOnStyles } from './shell/load'
import { declare, declareLater, open, renew, startScreen } from './shell/router'
import { followWays } from './shell/ways'
import './shell/mouse'
import './shell/olderWebViews'
import './ui/page/theme.css'

insistOnStyles()
answerKeys()
declare(login)
declareLater(() => import('./appmain').then(({ areas }) => areas))

const app = createApp(App)
app.config.errorHandler = (error) => {
  if (!(error instanceof Stopped))
    console.error(error)
}
addEventListener('unhandledrejection', event => event.reason instanceof Stopped && event.preventDefault())

open(startScreen()).then(async (isOpen) => {
  app.mount('#app')
  // Without it there is nothing to tap.
  while (!isOpen)
    isOpen = await open(startScreen())
  startPhone(() => pressBack(exitApp))
  followWays()
})

/** A phone that is taken out again shows what was true when it was put away. Its network may come a moment later. */
const lookAgain = () => document.hidden || !navigator.onLine || renew()
document.addEventListener('visibilitychange', lookAgain)
addEventListener('online', lookAgain)

// Vue drops a tap at a listener that seems newer than the tap: after the phone's clock was set back, all but the first do. None of ours comes while a tap is on its way.
addEventListener('click', event => Object.assign(event, { _vts: Infinity }), true)

// A second click would select a word of the page that comes to light. Chromium can crash where that isn't drawn yet.
addEventListener('mousedown', event => event.detail > 1 && !(event.target as Element).matches('input, textarea') && event.preventDefault(), true)

/** As people write it, and as phones copy it: between marks that nobody sees. */
const phoneNumber = /^[\s\p{Cf}]*(?:(?:\+|00)?86[\s\p{Pd}]*)?1[3-9]\d[\s\p{Pd}]?\d{4}[\s\p{Pd}]?\d{4}[\s\p{Cf}]*$/u

const digitsOf = (text: string) => text.replace(/\D/g, '').replace(/^(?:00)?86(?=1\d{10}$)/, '')

// A phone number is pasted with blanks, dashes or the country's code: cut off at 11 digits, it would be another one, and a search or a sign-in doesn't know it.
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

// What an iPhone offers above its keyboard comes without that event, and with blanks.
addEventListener('input', ({ target }) => {
  const field = target as HTMLInputElement
  const text = field.type === 'tel' ? field.value.normalize('NFKC') : ''
  if (/\D/.test(text) && phoneNumber.test(text))
    field.value = digitsOf(text)
}, true)

// A field that grows with its text is folded to be measured, which can scroll the line that is being typed out of sight.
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

// The shell's handle, for whoever looks in from outside: the browser's console and the tests.
window.appmain = { open }
