import type { CapacitorConfig } from '@capacitor/cli'

export default {
  appId: 'cn.example.wastesupervision',
  appName: '危险废物转移监管',
  webDir: 'dist',
  server: { errorPath: 'outdated.html' },
  android: {
    // What the build is made for. An older one shows the page above.
    minWebViewVersion: 85,
    // Else positions stop coming after five minutes behind a locked screen.
    useLegacyBridge: true,
    adjustMarginsForEdgeToEdge: 'auto',
  },
  plugins: {
    // Requests go through the phone, not its web view, which slows them down behind a locked screen.
    CapacitorHttp: { enabled: true },
    // The app hides it as soon as its first screen stands.
    SplashScreen: { launchShowDuration: 5000 },
    // The screens begin below it, and make room for a keyboard. Its signs are dark, as our ground is light whatever the phone's own colours are.
    StatusBar: { overlaysWebView: false, backgroundColor: '#f3f7f5', style: 'LIGHT' },
  },
} satisfies CapacitorConfig
