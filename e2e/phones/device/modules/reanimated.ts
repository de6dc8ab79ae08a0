import { now } from '../eventLoop'
import { listeners } from '../events'
import { setup } from '../link'
import { anyMethod, nativeModule } from '../native'
import { runOnUi } from './worklets'

/** What animations do at an event, such as a header that shrinks as a list scrolls. */
const handlers = new Map<number, { handler: object; name: string; tag: number }>()
let lastId = 0

listeners.push((view, type, event) => {
  const eventName = type.replace(/^top/, 'on')
  for (const { handler, name, tag } of [...handlers.values()]) {
    if (name === eventName && (tag === view.tag || tag === -1)) {
      runOnUi(handler, now(), { ...event, eventName })
    }
  }
})

nativeModule('ReanimatedModule', {
  installTurboModule: () =>
    Object.assign(globalThis, {
      __reanimatedModuleProxy: anyMethod({
        getSettledUpdates: () => [],
        registerEventHandler(handler: object, name: string, tag: number) {
          handlers.set(++lastId, { handler, name, tag })
          return lastId
        },
        unregisterEventHandler: (id: number) => handlers.delete(id),
      }),
      _REANIMATED_IS_REDUCED_MOTION: setup.reducedMotion,
      _REANIMATED_VERSION_CPP: Reflect.get(globalThis, '_REANIMATED_VERSION_JS'),
    }),
})
