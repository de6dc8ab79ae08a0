/*
 * Runs the app's reducer and persistence on a disk that the caller owns, so a later app started on
 * that disk reads what an earlier one wrote. Sagas start only through `run`, and `kill` stops them
 * along with the writes.
 */
import { configureStore } from '@reduxjs/toolkit'
import createSagaMiddleware, { type Task } from 'redux-saga'
import { connectStore } from 'src/root/connectStore'
import { neverStored } from 'src/root/reducersList'
import { rootReducer } from 'src/root/rootReducer'
import { type PersistConfig, persist, withRehydration } from 'src/store/persistence'
import { killSdk } from 'testing/dappPhone'

/** What outlives the app. */
export interface Disk {
  text: string
  fails?: () => boolean
}

/** The app's store, on this disk and without workflows yet, until it is killed: as by the system, without a word. */
export function startMortalApp(disk: Disk, migrate: PersistConfig['migrate'] = async (s) => s) {
  const tasks: Task[] = []
  let isAlive = true
  // Gathers root, forked and spawned tasks alike; cancelling a parent would not reach the spawned
  // ones.
  const sagas = createSagaMiddleware({
    sagaMonitor: { effectResolved: (_, result) => result?.isRunning && tasks.push(result) },
  })
  const store = configureStore({
    reducer: withRehydration(rootReducer),
    middleware: (usual) => usual({ immutableCheck: false, serializableCheck: false }).concat(sagas),
  })
  const storage = {
    read: async () => disk.text,
    write: async (text: string) => {
      if (disk.fails?.()) throw new Error('The disk is full')
      // After the kill a write still resolves, but leaves the text to the next app.
      if (isAlive) disk.text = text
    },
    setAside: async () => {},
  }
  const persistor = persist(store, { version: 1, storage, neverStored, migrate })
  connectStore(store, persistor.flush)
  const kill = () => {
    // Comes first, so that nothing a cancelled saga does in its `finally` reaches the disk.
    isAlive = false
    killSdk()
    for (const task of tasks) task.cancel()
  }
  return { store, persistor, run: sagas.run, kill }
}
