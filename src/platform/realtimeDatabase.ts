import { getApp, getApps } from '@react-native-firebase/app'
import { get, getDatabase, onValue, ref, runTransaction } from '@react-native-firebase/database'

const node = (path: string) => ref(getDatabase(), path)

/** A tree of values that the app's makers change while the app runs. An empty node is null. */
export const realtimeDatabase = {
  /** Nothing when the build knows no database. */
  address: (): string | undefined =>
    (getApps().length > 0 && getApp().options.databaseURL) || undefined,

  /** May wait for a connection without end. The signal says that nobody waits any more. */
  read: async (path: string, _signal: AbortSignal): Promise<unknown> =>
    (await get(node(path))).val(),

  /** Tells the value now and after every change, until the function that it gives is called. */
  follow: (
    path: string,
    onChange: (value: unknown) => void,
    onError: (error: unknown) => void
  ): (() => void) => onValue(node(path), (snapshot) => onChange(snapshot.val()), onError),

  /** Writes what `change` makes of the present value; undefined leaves it as it is. */
  async update(path: string, change: (value: unknown) => unknown): Promise<void> {
    await runTransaction(node(path), change)
  },
}
