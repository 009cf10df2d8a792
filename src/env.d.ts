/// <reference types="vite/client" />
/// <reference types="vant" />

import 'vue'

declare module 'vue' {
  /** What Vant's components pass on without declaring it. */
  interface ComponentCustomProps {
    modelModifiers?: { trim?: true }
    onChange?: (event: never) => void
    onKeydown?: (event: never) => void
    onKeyup?: (event: never) => void
  }
}
