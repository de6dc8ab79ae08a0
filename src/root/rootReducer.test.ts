import { configureStore, type UnknownAction } from '@reduxjs/toolkit'
import { clearStoredAccount, saveName } from 'src/account/actions'
import { setHasSeenVerificationNux, updateE164PhoneNumberAddresses } from 'src/identity/actions'
import { selectPreferredCurrency } from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { neverStored } from 'src/root/reducersList'
import { rootReducer } from 'src/root/rootReducer'
import { STATE_VERSION } from 'src/store/migrations/createMigrate'
import { persist, withRehydration } from 'src/store/persistence'
import type { StoreState } from 'src/store/StoreState'
import { setAccount } from 'src/web3/actions'
import 'testing/store'

const after = (actions: UnknownAction[]) =>
  actions.reduce(rootReducer, rootReducer(undefined, { type: 'start' }))

test('without its wallet the app forgets all but the currency and the known numbers', () => {
  const kept = [
    selectPreferredCurrency(LocalCurrencyCode.PHP),
    updateE164PhoneNumberAddresses({ '+541': ['0x1'] }, { '0x1': '+541' }),
  ]
  const forgotten = [setAccount('0xabc'), saveName('Ana'), setHasSeenVerificationNux(true)]
  expect(after([...kept, ...forgotten, clearStoredAccount('0xabc')])).toEqual(after(kept))
})

const initial = rootReducer(undefined, { type: 'start' }) as unknown as Record<string, object>
const storedLists = Object.entries(initial).flatMap(([name, slice]) =>
  neverStored.includes(name)
    ? []
    : Object.entries(slice ?? {}).flatMap(([key, value]) =>
        Array.isArray(value) ? [[name, key] as const] : []
      )
)

test.each(storedLists)('a bad entry of the stored %s.%s costs only itself', async (name, key) => {
  const stored = {
    _persist: { version: STATE_VERSION },
    web3: { account: '0xabc' },
    [name]: { [key]: [null] },
  }
  const store = configureStore({
    reducer: withRehydration<StoreState>(rootReducer),
    middleware: (defaults) => defaults({ immutableCheck: false, serializableCheck: false }),
  })
  const storage = {
    read: async () => JSON.stringify(stored),
    write: async () => {},
    setAside: async () => {},
  }
  const migrate = async () => stored
  const persistor = persist(store, { version: STATE_VERSION, storage, neverStored, migrate })
  await new Promise<void>((resolve) => persistor.subscribe(resolve))
  expect(store.getState()).toMatchObject({ web3: { account: '0xabc' }, [name]: { [key]: [] } })
})
