import type { App } from '../app'

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: object
}

declare global {
  interface Window {
    phone: {
      /** Whether the user grants a permission when asked. */
      allows: boolean
      /** The names of the native methods that the app has called. */
      calls: string[]
      options: Record<string, object>
      pressBack: () => void
      move: (position: object) => void
    }
    androidBridge: { postMessage: (call: string) => void, onmessage?: (reply: { data: string }) => void }
  }
}

/** Simulates an Android phone around the page: Capacitor's own bridge, and plugins that behave as on the phone. */
export async function simulateAndroidPhone({ page }: App) {
  await page.addInitScript(androidPhone)
  await page.addInitScript({ path: 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js' })
  await page.addInitScript(offerPlugins)
}

function offerPlugins() {
  // A method with a colon can call back repeatedly.
  const plugins: Record<string, string> = {
    App: 'addListener: exitApp minimizeApp',
    BackgroundGeolocation: 'start: stop openSettings checkPermissions requestPermissions',
    SplashScreen: 'hide',
  }
  Object.assign(window.Capacitor!, {
    PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
      name,
      methods: methods.split(' ').map(method => ({ name: method.replace(':', ''), rtype: method.endsWith(':') ? 'callback' : 'promise' })),
    })),
  })
}

function androidPhone() {
  /** The service keeps running when the page is reloaded. */
  const service = {
    get isRunning() { return 'service' in sessionStorage },
    start: () => sessionStorage.setItem('service', 'runs'),
    stop: () => sessionStorage.removeItem('service'),
  }
  let isAllowed = false
  const callbacks: Record<string, Call> = {}
  const reply = ({ callbackId, pluginId, methodName }: Call, data: object = {}, error?: object) =>
    setTimeout(() => window.androidBridge.onmessage!({ data: JSON.stringify({ callbackId, pluginId, methodName, success: !error, data, error }) }))
  const permissions = () => ({ location: isAllowed ? 'granted' : 'denied', notification: 'denied' })

  const methods: Record<string, (call: Call) => void> = {
    'App.addListener': call => callbacks.App = call,
    'BackgroundGeolocation.checkPermissions': call => reply(call, permissions()),
    'BackgroundGeolocation.requestPermissions': (call) => {
      isAllowed = phone.allows
      reply(call, permissions())
    },
    'BackgroundGeolocation.start': (call) => {
      if (!isAllowed)
        return reply(call, undefined, { code: 'NOT_AUTHORIZED' })
      if (service.isRunning)
        return reply(call, undefined, { code: 'ALREADY_STARTED' })
      service.start()
      callbacks.position = call
    },
    'BackgroundGeolocation.stop': (call) => {
      if (!service.isRunning)
        phone.calls.push('crash')
      service.stop()
      reply(call)
    },
  }

  const phone: Window['phone'] = window.phone = {
    allows: true,
    calls: [],
    options: {},
    pressBack: () => void reply(callbacks.App, { canGoBack: false }),
    move: position => void reply(callbacks.position, position),
  }
  window.Capacitor = Object.assign({ isNativePlatform: () => true }, { DEBUG: false, isLoggingEnabled: false, Plugins: {} })
  window.androidBridge = {
    postMessage(text) {
      const call: Call = JSON.parse(text)
      const name = `${call.pluginId}.${call.methodName}`
      phone.calls.push(name)
      phone.options[name] = call.options
      const run = methods[name] ?? (call => reply(call))
      run(call)
    },
  }
}
