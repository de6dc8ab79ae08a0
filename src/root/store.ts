import { configureStore } from '@reduxjs/toolkit'
import { AppState } from 'react-native'
import createSagaMiddleware from 'redux-saga'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PerformanceEvents } from 'src/analytics/Events'
import { connectStore } from 'src/root/connectStore'
import { readWaiting } from 'src/root/readWaiting'
import { neverStored } from 'src/root/reducersList'
import { rootReducer } from 'src/root/rootReducer'
import { rootSaga } from 'src/root/rootSaga'
import { createMigrate, STATE_VERSION } from 'src/store/migrations/createMigrate'
import { type PersistConfig, persist, withRehydration } from 'src/store/persistence'
import { rehydrate } from 'src/store/rehydrate'
import type { StoreState } from 'src/store/StoreState'
import { stateStorage } from 'src/store/stateFile'
import { Logger } from 'src/utils/Logger'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'
import { resetStateOnInvalidStoredAccount } from 'src/web3/accountChecker'

const TAG = 'store'
const migrate = createMigrate(
  async () => (await import('src/store/migrations/migrations')).migrations
)

const reducer = withRehydration<StoreState>(rootReducer)

export const _persistConfig: PersistConfig = {
  version: STATE_VERSION,
  storage: stateStorage,
  neverStored,
  migrate: async (state, version) =>
    readWaiting(await resetStateOnInvalidStoredAccount(await migrate(state, version))),
  tryOut: (slices) => reducer(undefined, rehydrate(slices)),
  onWritten: dailySizeEvent(),
}

function dailySizeEvent() {
  let lastSent = Date.now()
  return (size: number) => {
    if (Date.now() > lastSent + ONE_DAY_IN_MILLIS) {
      lastSent = Date.now()
      AppAnalytics.track(PerformanceEvents.state_store_size, { size })
    }
  }
}

export function setupStore(preloadedState?: Partial<StoreState>, config = _persistConfig) {
  const sagaMiddleware = createSagaMiddleware({
    onError: (error, { sagaStack }) =>
      Logger.error(TAG, `Uncaught error in saga with stack: ${sagaStack}`, error),
  })
  const store = configureStore({
    reducer,
    preloadedState: preloadedState as StoreState | undefined,
    // The toolkit's checks would walk the whole state after every action.
    middleware: (getDefaultMiddleware) =>
      getDefaultMiddleware({ immutableCheck: false, serializableCheck: false }).concat(
        sagaMiddleware
      ),
  })
  const persistor = persist(store, config)
  connectStore(store, persistor.flush)
  sagaMiddleware.run(rootSaga)
  return { store, persistor }
}

export const { store, persistor } = setupStore()

// The system may end an app in the background without a word.
AppState.addEventListener('change', (state) => {
  if (state !== 'active') {
    persistor.flush().catch(() => {}) // logged where it failed
  }
})
