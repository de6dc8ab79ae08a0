import { emitter, idle, nativeModule } from '../native'

// A build without Firebase's services files has no Firebase app.
nativeModule('RNFBAppModule', {
  ...emitter,
  ...idle('eventsNotifyReady', 'eventsAddListener', 'eventsRemoveListener'),
  NATIVE_FIREBASE_APPS: [],
  FIREBASE_RAW_JSON: '{}',
})
