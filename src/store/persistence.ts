import type { Reducer, Store } from '@reduxjs/toolkit'
import { MigrationsUnavailableError, type PersistedState } from 'src/store/migrations/createMigrate'
import { rehydrate } from 'src/store/rehydrate'
import type { StateStorage } from 'src/store/stateFile'
import { Logger } from 'src/utils/Logger'
import { isRecord } from 'src/utils/types'
import { pause } from 'src/utils/waiting'

const TAG = 'store/persistence'
/** Changes that come in quick succession are written together. */
const WRITE_DELAY_MS = 100
/** How long the state is turned into text before the screen may draw again. */
const TURN_MS = 5

export interface PersistConfig {
  version: number
  storage: StateStorage
  /** Slices by their names, and fields of others as "slice.field". */
  neverStored: readonly string[]
  /** Brings the stored state to the current version, or gives nothing when it may not be used. */
  migrate: (
    state: PersistedState | undefined,
    version: number
  ) => Promise<PersistedState | undefined>
  /** Has the reducers take this part of the stored state, changing nothing. Fails when they can't. */
  tryOut?: (slices: Record<string, unknown>) => unknown
  /** Told the length of the text after each write. */
  onWritten?: (size: number) => void
}

export interface Persistor {
  isRehydrated: () => boolean
  /** Calls back once the stored state has arrived. */
  subscribe: (listener: () => void) => () => void
  /** Resolves when everything that has changed so far is stored; fails when it can't be. */
  flush: () => Promise<void>
}

type AnyState = Record<string, unknown>

const shapeOf = (value: unknown) =>
  Array.isArray(value) ? 'list' : isRecord(value) ? 'record' : 'value'

/**
 * Removes what is no list or no record where this version has one, as a later version may have left it,
 * and entries of lists that are nothing: every start would end in an error. Tells whether there was any.
 */
function removeMisfits(stored: AnyState, model: AnyState): boolean {
  let hasRemoved = false
  for (const [key, value] of Object.entries(stored)) {
    const expected = shapeOf(model[key])
    if (expected !== 'value' && shapeOf(value) !== expected) {
      delete stored[key]
      hasRemoved = true
    }
  }
  return removeNothings(stored) || hasRemoved
}

/** Goes through the lists of a record, and through those of the records in it, such as one a network. */
function removeNothings(record: AnyState, isInner = false): boolean {
  let hasRemoved = false
  for (const [key, value] of Object.entries(record)) {
    if (Array.isArray(value) && value.includes(null)) {
      record[key] = value.filter((entry) => entry !== null)
      hasRemoved = true
    } else if (!isInner && isRecord(value) && removeNothings(value, true)) {
      hasRemoved = true
    }
  }
  return hasRemoved
}

/**
 * Lays the stored state over the slices before they hear of it. So a slice answers `rehydrate` only when
 * a start changes something of what was stored.
 */
export function withRehydration<State>(reducer: Reducer<State>): Reducer<State> {
  return (state, action) => {
    const stored = rehydrate.match(action) && action.payload
    if (!stored) return reducer(state, action)
    const slices = (state ?? reducer(undefined, { type: 'start' })) as AnyState
    const merged = { ...slices }
    for (const [key, slice] of Object.entries(stored)) {
      if (key in slices) {
        merged[key] = isRecord(slice) ? { ...(slices[key] as AnyState), ...slice } : slice
      }
    }
    return reducer(merged as State, action)
  }
}

/** Reads the stored state into the store, then keeps what is stored in step with the store. */
export function persist(store: Store, config: PersistConfig): Persistor {
  const { storage, neverStored, version } = config
  const listeners = new Set<() => void>()
  let rehydrated = false
  /** What is stored is not (only) what the app took over, so it is kept aside before the first write. */
  let mustSetAside = false
  /** Why the stored state has to wait for the next start. Nothing is written in this run. */
  let postponed: Error | undefined

  async function read(): Promise<PersistedState | undefined> {
    Logger.info(TAG, 'Reading the stored state')
    let state: PersistedState | undefined
    try {
      const text = await storage.read()
      state = text ? JSON.parse(text) : undefined
      mustSetAside = (state?._persist?.version ?? version) > version
    } catch (error) {
      mustSetAside = true
      Logger.error(TAG, 'Failed to read the stored state', error)
    }
    try {
      return await config.migrate(state, version)
    } catch (error) {
      // The migration has logged it.
      if (error instanceof MigrationsUnavailableError) postponed = error
      else mustSetAside = true
      return undefined
    }
  }

  async function start() {
    const { _persist, ...slices } = (await read()) ?? {}
    for (const path of neverStored) {
      const [name, field] = path.split('.') as [string, string?]
      const slice = slices[name]
      if (field === undefined) delete slices[name]
      else if (isRecord(slice)) delete slice[field]
    }
    const initial: AnyState = store.getState()
    for (const [stored, model] of [
      [slices, initial],
      ...Object.entries(slices).map(([key, slice]) => [slice, initial[key]]),
    ]) {
      if (isRecord(stored) && isRecord(model) && removeMisfits(stored, model)) mustSetAside = true
    }
    if (!postponed) store.subscribe(schedule)
    const deliver = () =>
      store.dispatch(rehydrate(Object.keys(slices).length ? slices : undefined, postponed))
    try {
      deliver()
    } catch (error) {
      mustSetAside = true
      Logger.error(TAG, 'Failed to take over the stored state', error)
      // One slice that can't be taken over must not cost the others, least of all the wallet's address.
      for (const [key, slice] of Object.entries(slices)) {
        try {
          if (!config.tryOut) throw error
          config.tryOut({ [key]: slice })
        } catch {
          delete slices[key]
        }
      }
      deliver()
    }
    rehydrated = true
    for (const listener of listeners) listener()
    listeners.clear()
  }

  // Writing

  let written: AnyState | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  let running: Promise<void> | undefined
  /** The text of each slice, made anew only when the slice has changed. */
  const texts = new Map<string, { slice: unknown; text: string }>()

  const hasChanged = (state: AnyState) =>
    state !== written &&
    Object.keys(state).some((key) => state[key] !== written?.[key] && !neverStored.includes(key))

  function schedule() {
    const state = store.getState()
    written ??= state // the first change is the stored state's arrival
    if (!timer && !running && hasChanged(state)) {
      timer = setTimeout(() => void write().catch(() => {}), WRITE_DELAY_MS)
    }
  }

  function write(): Promise<void> {
    clearTimeout(timer)
    timer = undefined
    running ??= writeOnce()
      .finally(() => {
        running = undefined
      })
      .then(schedule) // after a failure the next change tries again
    return running
  }

  async function writeOnce() {
    const state: AnyState = store.getState()
    try {
      if (mustSetAside) {
        await storage.setAside()
        mustSetAside = false
      }
      const text = await serialize(state)
      await storage.write(text)
      written = state
      config.onWritten?.(text.length)
    } catch (error) {
      Logger.error(TAG, 'Failed to write the state', error)
      throw error
    }
  }

  /** Lets the screen draw between two slices when there is much to do. */
  async function serialize(state: AnyState): Promise<string> {
    let turnStarted = performance.now()
    const parts = [`"_persist":${JSON.stringify({ version })}`]
    for (const [key, slice] of Object.entries(state)) {
      if (neverStored.includes(key)) continue
      let entry = texts.get(key)
      if (entry?.slice !== slice) {
        if (performance.now() - turnStarted > TURN_MS) {
          await pause()
          turnStarted = performance.now()
        }
        entry = { slice, text: JSON.stringify(slice) }
        texts.set(key, entry)
      }
      parts.push(`${JSON.stringify(key)}:${entry!.text}`)
    }
    return `{${parts.join(',')}}`
  }

  void start()

  return {
    isRehydrated: () => rehydrated,
    subscribe(listener) {
      if (!rehydrated) listeners.add(listener)
      return () => listeners.delete(listener)
    },
    async flush() {
      if (postponed) throw postponed
      for (let isFirst = true; rehydrated && hasChanged(store.getState()); isFirst = false) {
        await running?.catch(() => {})
        try {
          await write()
        } catch (error) {
          if (isFirst) throw error
          return // what the caller asked for is stored, and it must not think otherwise
        }
      }
    },
  }
}
