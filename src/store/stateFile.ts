import { documentsDirectory } from 'src/platform/directories'
import { files } from 'src/platform/files'
import { keyValueStore } from 'src/platform/keyValueStore'

/** Where the state is kept between two runs of the app. */
export interface StateStorage {
  read: () => Promise<string | null>
  /** Replaces the stored text whole: a crash in the middle leaves the old one or the new one. */
  write: (text: string) => Promise<void>
  /** Keeps a copy of what is stored now beside it, for good. */
  setAside: () => Promise<void>
}

const path = (key: string) => `${documentsDirectory}/state/${encodeURIComponent(key)}`

export function fileStorage(key: string, legacyKey: string): StateStorage {
  return {
    async read() {
      // Earlier versions kept the state in the key-value store. It is read there until a file holds one.
      return (await files.read(path(key))) || (await keyValueStore.get(legacyKey))
    },
    write: (text) => files.write(path(key), text),
    setAside: () => files.copy(path(key), path(`${key}.aside-${Date.now()}`)),
  }
}
