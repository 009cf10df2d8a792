import type { CapacitorConfig } from '@capacitor/cli'

export default {
  appId: 'cn.example.wastesupervision',
  appName: '危险废物转移监管',
  webDir: 'dist',
  server: { errorPath: 'outdated.html' },
  android: {
    // The oldest version that the build supports. Older ones show the page above.
    minWebViewVersion: 85,
    // Without it, no more positions arrive after five minutes behind a locked screen.
    useLegacyBridge: true,
    adjustMarginsForEdgeToEdge: 'auto',
  },
  plugins: {
    // Sends requests natively, as the web view slows them down behind a locked screen.
    CapacitorHttp: { enabled: true },
    // At most this long: the app hides it as soon as its first screen is shown.
    SplashScreen: { launchShowDuration: 5000 },
    // The screens begin below it, and make room for a keyboard. LIGHT means dark icons, as the app's background is light even in the phone's dark mode.
    StatusBar: { overlaysWebView: false, backgroundColor: '#f3f7f5', style: 'LIGHT' },
  },
} satisfies CapacitorConfig
