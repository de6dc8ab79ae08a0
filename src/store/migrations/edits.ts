import type { Migration, PersistedState } from 'src/store/migrations/createMigrate'

/**
 * What the steps are made of. Each edit builds anew what it changes. One that writes to a missing slice
 * makes it; one that reads from a missing slice or list throws, which ends the migration.
 */

/** A record of some earlier version, of which no type is left. */
// biome-ignore lint/suspicious/noExplicitAny: every version has a shape of its own
export type Stored = Record<string, any>

/** The values themselves, or how they follow from the slice and the state as they were. */
type Values = Record<string, unknown> | ((slice: Stored, state: PersistedState) => Stored)

/** Leaves out what is undefined, as the file would: such a key would hide the slice's initial value. */
export const defined = (record: Stored): Stored =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined))

export const without = (record: Stored | undefined, ...keys: string[]): Stored =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([key]) => !keys.includes(key)))

export const mapValues = (
  record: Stored,
  map: (value: Stored[string], key: string) => unknown
): Stored =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, map(value, key)]))

export const unchanged: Migration = (state) => state

/** Several edits as one step; each sees what those before it have done. */
export const inOrder =
  (...edits: Migration[]): Migration =>
  (state) =>
    edits.reduce((edited, edit) => edit(edited), state)

const valuesFor = (slice: string, values: Values, state: PersistedState) =>
  typeof values === 'function' ? values(state[slice], state) : values

/** The slice holds these values and nothing else. */
export const replace =
  (slice: string, values: Values): Migration =>
  (state) => ({ ...state, [slice]: defined(valuesFor(slice, values, state)) })

export const set = (slice: string, values: Values) =>
  replace(slice, (old, state) => ({ ...old, ...valuesFor(slice, values, state) }))

export const drop = (slice: string, ...keys: string[]) =>
  replace(slice, (old) => without(old, ...keys))

export const dropSlices =
  (...slices: string[]): Migration =>
  (state) =>
    without(state, ...slices)

export const move = (slice: string, from: string, to: string) =>
  set(slice, (old) => ({ [to]: old[from], [from]: undefined }))

export const mapList = (slice: string, list: string, map: (entry: Stored) => Stored) =>
  set(slice, (old) => ({ [list]: old[list].map((entry: Stored) => defined(map(entry))) }))

export const filterList = (slice: string, list: string, keep: (entry: Stored) => unknown) =>
  set(slice, (old) => ({ [list]: old[list].filter(keep) }))
