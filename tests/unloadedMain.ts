import type { Screen } from '../src/shell/router'
import { addScreens } from '../src/shell/router'
import '../src/main'

type Module = 'newcontroller/index' | 'battery/batteryManage/batteryManageController'

const modules = import.meta.glob<Record<string, Screen>>([
  '../src/mobile/newcontroller/index.ts',
  '../src/mobile/battery/batteryManage/batteryManageController.ts',
], { import: 'default' })

window.declareModule = async module => addScreens(await modules[`../src/mobile/${module}.ts`]())

declare global {
  interface Window {
    /** Declares the screens of a module, named by its place in `src/mobile`. They take the place of others of the same name. */
    declareModule: (module: Module) => Promise<void>
  }
}
