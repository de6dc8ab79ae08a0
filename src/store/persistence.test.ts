/*
 * Runs `persist` and `withRehydration` on a real Redux store with three small slices and a storage
 * in memory. Most tests put a text into the storage, wait in `start` until it has arrived in the
 * store, dispatch `renamed`, and then look at the store or at the text that `flush` left behind.
 * Starting again on the same storage stands for the next start of the app, so what a test writes
 * can be read back.
 */
import { combineReducers, configureStore, createAction, createReducer } from '@reduxjs/toolkit'
import { waitFor } from '@testing-library/react'
import { createMigrate } from 'src/store/migrations/createMigrate'
import { type Persistor, persist, withRehydration } from 'src/store/persistence'
import { rehydrate } from 'src/store/rehydrate'
import type { StateStorage } from 'src/store/stateFile'

const renamed = createAction<string>('renamed')

const reducer = withRehydration(
  combineReducers({
    /** Takes its stored part only as a text. */
    profile: createReducer({ name: 'none', isSaving: false }, (builder) =>
      builder
        .addCase(renamed, (state, { payload }) => {
          state.name = payload
        })
        .addCase(rehydrate, (state) => {
          // The stored slice is already merged in when this runs. A stored name of 7 has no
          // `trim`, so the dispatch throws, which is how the tests get a slice that can't be taken
          // over.
          state.name = state.name.trim()
        })
    ),
    /** Knows nothing of stored states; `added` is newer than what was stored. */
    settings: createReducer({ theme: 'light', added: [] }, () => {}),
    session: createReducer({ id: 0 }, () => {}),
  })
)

/**
 * From version 0, `{ owner: 'Ana', settings: { theme: 'DARK' } }` gains a profile named Ana, loses
 * `owner`, and ends with the theme 'dark'. Step 1 must come before step 2, which removes the owner
 * it reads. Settings of null make step 3 throw.
 */
const migrateTo3 = createMigrate({
  1: (state) => ({ ...state, profile: { name: state.owner } }),
  2: ({ owner, ...state }) => state,
  3: (state) => ({ ...state, settings: { theme: state.settings.theme.toLowerCase() } }),
})

/** Storage in memory that can fail as a real one does. */
function storageWith(text: string | null) {
  // The methods use this variable and not `this`, so a test can take `write` out of the object and
  // still call it.
  const storage: StateStorage & { text: string | null; aside: string | null; broken: boolean } = {
    text,
    aside: null,
    broken: false,
    async read() {
      return storage.text
    },
    async write(newer: string) {
      // Fails before the text is replaced, so a failed write leaves the old text whole.
      if (storage.broken) throw new Error('disk full')
      storage.text = newer
    },
    async setAside() {
      if (storage.broken) throw new Error('disk full')
      storage.aside = storage.text
    },
  }
  return storage
}

async function start(storage: StateStorage, migrate = migrateTo3) {
  const store = configureStore({ reducer })
  const persistor = persist(store, {
    version: 3,
    storage,
    neverStored: ['session', 'profile.isSaving'],
    migrate,
    // Reduces from undefined instead of the store's state, so a slice that throws here leaves the
    // store untouched.
    tryOut: (slices) => reducer(undefined, rehydrate(slices)),
  })
  // `persist` reads asynchronously, so this listener is in place before the state arrives. One
  // added after that would never be called, and the promise would hang.
  await new Promise<void>((resolve) => persistor.subscribe(resolve))
  return { store, persistor }
}

const stored = (state: object, version = 3) => JSON.stringify({ _persist: { version }, ...state })

test.each([
  { when: 'there is none', text: null, name: 'none', theme: 'light' },
  {
    when: 'it is of this version',
    text: stored({ profile: { name: 'Ana', isSaving: true }, settings: { theme: 'dark' } }),
    name: 'Ana',
    theme: 'dark',
  },
  {
    when: 'it is older',
    text: stored({ owner: 'Ana', settings: { theme: 'DARK' } }, 0),
    name: 'Ana',
    theme: 'dark',
  },
  {
    when: 'it holds what is never stored, and a slice that the app no longer has',
    text: stored({ session: { id: 7 }, retired: { x: 1 } }),
    name: 'none',
    theme: 'light',
  },
  {
    when: 'parts of it have another shape',
    text: stored({ profile: ['Ana'], settings: { theme: 'dark', added: null } }),
    name: 'none',
    theme: 'dark',
  },
  {
    when: 'one part of it cannot be taken over',
    text: stored({ profile: { name: 7 }, settings: { theme: 'dark' } }),
    name: 'none',
    theme: 'dark',
  },
])('takes over the stored state when $when', async ({ text, name, theme }) => {
  const { store } = await start(storageWith(text))
  expect(store.getState()).toEqual({
    profile: { name, isSaving: false },
    settings: { theme, added: [] },
    session: { id: 0 },
  })
})

test('writes what changed, and finds it again', async () => {
  const storage = storageWith(null)
  const { store, persistor } = await start(storage)
  store.dispatch(renamed('Ana'))
  store.dispatch(renamed('Bea "B" Ñ'))
  await persistor.flush()
  expect(JSON.parse(storage.text!)).not.toHaveProperty('session')
  expect((await start(storage)).store.getState().profile.name).toBe('Bea "B" Ñ')
})

test.each([
  ['by itself', () => {}],
  ['before the app goes', (persistor: Persistor) => persistor.flush()],
])('writes what changes while it writes: %s', async (_, leave) => {
  const storage = storageWith(null)
  const { store, persistor } = await start(storage)
  const { write } = storage
  // Ana is already in the text when Bea is dispatched, so only a second write can store Bea. The
  // original `write` is put back first, so this happens once.
  storage.write = async (text) => {
    storage.write = write
    store.dispatch(renamed('Bea'))
    await write(text)
  }
  store.dispatch(renamed('Ana'))
  await leave(persistor)
  const name = () => JSON.parse(storage.text!).profile.name
  // After `flush`, Bea must be there at once. Without it, the follow-up write waits for its timer,
  // so the check is repeated.
  await (leave.length ? expect(name()).toBe('Bea') : waitFor(() => expect(name()).toBe('Bea')))
})

test('writes what changes at the moment in which the stored state arrives', async () => {
  const storage = storageWith(stored({ profile: { name: 'Ana' } }))
  const store = configureStore({ reducer })
  const persistor = persist(store, { version: 3, storage, neverStored: [], migrate: migrateTo3 })
  await new Promise<void>((resolve) =>
    persistor.subscribe(() => {
      // The state's arrival is the baseline for later changes; were this change taken for it, Bea
      // would never be written.
      store.dispatch(renamed('Bea'))
      resolve()
    })
  )
  await persistor.flush()
  expect(JSON.parse(storage.text!).profile.name).toBe('Bea')
})

test.each([
  { what: 'unreadable', text: '{"profile":{"na', name: 'none' },
  {
    what: 'impossible to migrate',
    text: stored({ owner: 'Ana', settings: null }, 1),
    name: 'none',
  },
  { what: 'impossible to take over', text: stored({ profile: { name: 7 } }), name: 'none' },
  {
    what: 'partly of another shape',
    text: stored({ profile: { name: 'Ana' }, settings: [] }),
    name: 'Ana',
  },
  { what: 'newer than the app', text: stored({ profile: { name: 'Ana' } }, 4), name: 'Ana' },
])('keeps a state that is $what aside before the first write', async ({ text, name }) => {
  const storage = storageWith(text)
  const { store, persistor } = await start(storage)
  expect(store.getState().profile.name).toBe(name)
  // Setting aside fails too, so the first flush must leave the old text in place and the second
  // must try both steps again.
  storage.broken = true
  store.dispatch(renamed('Bea'))
  await expect(persistor.flush()).rejects.toThrow('disk full')
  storage.broken = false
  await persistor.flush()
  expect(storage.aside).toBe(text)
  expect(JSON.parse(storage.text!).profile.name).toBe('Bea')
  store.dispatch(renamed('Cleo'))
  await persistor.flush()
  // A second setting aside would have replaced the original with Bea's state.
  expect(storage.aside).toBe(text)
})

test.each([
  ['no state', null, 0],
  ['a current one', stored({}), 0],
  ['a newer one', stored({}, 4), 0],
  ['an older one', stored({}, 2), 1],
])('the steps load for an older state only: %s', async (_, text, loads) => {
  const load = jest.fn(async () => ({ 3: (state: object) => state }))
  await start(storageWith(text), createMigrate(load))
  expect(load).toHaveBeenCalledTimes(loads)
})

test('an older state stays as it is while the steps cannot be loaded', async () => {
  const text = stored({ owner: 'Ana', settings: { theme: 'DARK' } }, 0)
  const storage = storageWith(text)
  const offline = createMigrate(() => Promise.reject(new Error('offline')))
  const { store, persistor } = await start(storage, offline)
  // Any write that was scheduled would fire under these timers, which shows that none is.
  jest.useFakeTimers()
  store.dispatch(renamed('Bea'))
  await jest.runAllTimersAsync()
  jest.useRealTimers()
  await expect(persistor.flush()).rejects.toThrow('Could not load the migrations')
  expect(storage).toMatchObject({ text, aside: null })
  expect((await start(storage)).store.getState().profile.name).toBe('Ana')
})

test('steps are taken in the order of their versions', async () => {
  // Notes how many keys each step found, and so its place: 0, 1, 2 for 9, 10, 100. Sorted as text,
  // 10 would come first.
  const note = (step: number) => (state: object) => ({
    ...state,
    [`after ${step}`]: Object.keys(state).length,
  })
  const migrated = await createMigrate({ 10: note(10), 9: note(9), 100: note(100) })({}, 100)
  expect(migrated).toEqual({ 'after 9': 0, 'after 10': 1, 'after 100': 2 })
})

test('a state that no step brings to the current version is not taken for a current one', async () => {
  await expect(createMigrate({})({ owner: 'Ana' }, 3)).rejects.toThrow('No migration to version 3')
})

test('tells when it could not write, and writes with the next change', async () => {
  const storage = storageWith(null)
  const { store, persistor } = await start(storage)
  storage.broken = true
  store.dispatch(renamed('Ana'))
  await expect(persistor.flush()).rejects.toThrow('disk full')
  storage.broken = false
  store.dispatch(renamed('Bea'))
  await persistor.flush()
  expect(JSON.parse(storage.text!).profile.name).toBe('Bea')
})
