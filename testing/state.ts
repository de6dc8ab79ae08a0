import type { StoreState } from 'src/store/StoreState'

/** Some fields of some slices. The others keep what the app starts with. */
export type StateOverrides = { [Slice in keyof StoreState]?: Partial<StoreState[Slice]> }

export function mergeStates(...states: StateOverrides[]): StateOverrides {
  const merged: Record<string, object | null> = {}
  for (const [name, slice] of states.flatMap((state) => Object.entries(state))) {
    merged[name] = slice && { ...merged[name], ...slice }
  }
  return merged
}
