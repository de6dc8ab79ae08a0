import { documentsDirectory } from 'src/platform/directories'
import { files } from 'src/platform/files'
import { keyValueStore } from 'src/platform/keyValueStore'

/** Where the state is kept between two runs of the app. */
export interface StateStorage {
  read: () => Promise<string | null>
  /** Replaces the stored text whole: a crash in the middle leaves the old one or the new one. */
  write: (text: string) => Promise<void>
  /** Keeps one copy of what is stored now beside it, until the wallet is removed. */
  setAside: () => Promise<void>
}

const folder = `${documentsDirectory}/state`
const ASIDE = '.aside-'

export function fileStorage(key: string, legacyKey: string): StateStorage {
  const name = encodeURIComponent(key)
  const path = `${folder}/${name}`
  return {
    async read() {
      // Earlier versions kept the state in the key-value store. It is read there until a file holds one.
      return (await files.read(path)) || (await keyValueStore.get(legacyKey))
    },
    write: (text) => files.write(path, text),
    async setAside() {
      // The copy is named by the last change, so a start that fails again and again makes only one.
      const file = (await files.list(folder)).find((each) => each.name === name)
      await files.copy(path, `${path}${ASIDE}${file?.modifiedAt ?? 0}`)
    },
  }
}

const LEGACY_KEY = 'persist:root'

/** The app's whole state. */
export const stateStorage = fileStorage('zentavo:root', LEGACY_KEY)

/** Removes what was set aside, and what an earlier version has left in the key-value store. */
export async function removeEarlierStates() {
  await keyValueStore.set(LEGACY_KEY, '')
  for (const { name } of await files.list(folder)) {
    if (name.includes(ASIDE)) await files.remove(`${folder}/${name}`)
  }
}
