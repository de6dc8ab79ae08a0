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
const isStored = (path: string) => !neverStored.some((each) => each === path)
const storedLists = Object.entries(initial).flatMap(([name, slice]) =>
  Object.entries(slice ?? {}).flatMap(([key, value]) =>
    Array.isArray(value) && isStored(name) && isStored(`${name}.${key}`)
      ? [[name, key] as const]
      : []
  )
)

/** The state after a start with this one stored. */
async function startWith(slices: object) {
  const stored = { _persist: { version: STATE_VERSION }, web3: { account: '0xabc' }, ...slices }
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
  return store.getState()
}

test.each(storedLists)('a bad entry of the stored %s.%s costs only itself', async (name, key) => {
  const state = await startWith({ [name]: { [key]: [null] } })
  expect(state).toMatchObject({ web3: { account: '0xabc' }, [name]: { [key]: [] } })
})

test("a bad entry of a network's stored transactions costs only itself", async () => {
  const [bad, good] = [null, { transactionHash: '0x1' }]
  const transactionsByNetworkId = { 'celo-alfajores': [bad, good] }
  const { transactions } = await startWith({ transactions: { transactionsByNetworkId } })
  expect(transactions.transactionsByNetworkId).toEqual({ 'celo-alfajores': [good] })
})

test('after a start nothing is under way, and what was known still is', async () => {
  const state = await startWith({
    app: { appState: 'Background', sessionId: 'old', hideBalances: true },
    fiatConnect: { transfer: { isSending: true }, cachedFiatAccountUses: [{ providerId: 'bank' }] },
    send: { isSending: true, isEncryptingComment: true, encryptedComment: 'old' },
    transactions: { paymentUnderWay: 'some id' },
  })
  expect(state).toMatchObject({
    app: { appState: 'Active', sessionId: '', hideBalances: true },
    fiatConnect: { transfer: null, cachedFiatAccountUses: [{ providerId: 'bank' }] },
    send: { isSending: false, isEncryptingComment: false, encryptedComment: null },
    transactions: { paymentUnderWay: null },
  })
})
