import { anyMethod, nativeModule } from '../native'

nativeModule('ReanimatedModule', {
  installTurboModule: () =>
    Object.assign(globalThis, {
      __reanimatedModuleProxy: anyMethod({ getSettledUpdates: () => [] }),
      _REANIMATED_VERSION_CPP: Reflect.get(globalThis, '_REANIMATED_VERSION_JS'),
    }),
})
