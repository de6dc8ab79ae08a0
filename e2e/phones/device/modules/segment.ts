import { version } from '../../../../package.json'
import { setup } from '../link'
import { constants, emitter, nativeModule, promised } from '../native'

const context = {
  appName: 'Zentavo',
  appVersion: version,
  buildNumber: '1',
  osName: setup.platform,
}

nativeModule('Sovran', { ...emitter, ...constants({ ON_STORE_ACTION: 'onStoreAction' }) })
nativeModule('AnalyticsReactNative', promised({ getContextInfo: () => context }))
