import { type KeychainItemOptions, keychain } from 'src/platform/keychain'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

const TAG = 'storage/keychain'

/** Values by item name; null stands for no item. */
export type Items = Record<string, string | null>

/**
 * The keychain changes one item at a time, and on iOS an item is gone while it is being replaced.
 * So whatever must not be lost or come apart is first written into this one item: as long as they
 * are there, these values count, and whoever finds them puts them in their places. An app that is killed
 * half-way, or a keychain that stops taking writes, then loses nothing.
 */
const JOURNAL = 'PENDING_ITEMS'
const EMPTY_JOURNAL = '{}'

/** What the journal holds, or null for nothing. Undefined while that isn't known. */
let journal: Items | null | undefined

let lastTurn: Promise<unknown> = Promise.resolve()

/** Changes wait for each other, or the journal of one would undo another. */
function inTurn<T>(change: () => Promise<T>): Promise<T> {
  const turn = lastTurn.then(change)
  lastTurn = turn.catch(() => {})
  return turn
}

async function write(name: string, value: string, options?: KeychainItemOptions) {
  if (!(await keychain.write(name, value, options))) {
    throw new Error('Store result false')
  }
  if (options?.boundToBiometry && keychain.asksWhenWriting) {
    return // reading it back would ask the user a second time
  }
  if ((await keychain.read(name, options)) !== value) {
    const message = `Retrieved value for key '${name}' does not match stored value`
    Logger.error(`${TAG}@storeItem`, message)
    throw new Error(message)
  }
}

async function openJournal(items: Items) {
  try {
    await write(JOURNAL, JSON.stringify(items))
    journal = items
  } catch (error) {
    // The journal may have been written all the same. If it can't be emptied now, the next call does it.
    journal = {}
    await closeJournal().catch(() => {})
    throw error
  }
}

/** Empties the journal and never removes it: half removed it couldn't be read, and then no item could. */
async function closeJournal() {
  if (!(await keychain.write(JOURNAL, EMPTY_JOURNAL))) {
    throw new Error('Store result false')
  }
  journal = null
}

/** Puts the journal's values in their places. */
async function settleJournal() {
  if (journal === undefined) {
    const text = await keychain.read(JOURNAL)
    journal = text === null || text === EMPTY_JOURNAL ? null : JSON.parse(text)
  }
  if (journal) {
    for (const [name, value] of Object.entries(journal)) {
      await (value === null ? keychain.remove(name) : write(name, value))
    }
    await closeJournal()
  }
}

/** The values that count before those of the items themselves. */
async function journalled(): Promise<Items> {
  if (journal !== null) {
    await inTurn(settleJournal).catch((error) => {
      if (journal === undefined) throw error
      Logger.error(TAG, 'Error finishing an interrupted change', error, true)
    })
  }
  return journal ?? {}
}

/**
 * Stores a text and makes sure that it can be read back. When that fails, an earlier value stays
 * as it was.
 */
export const storeItem = ({
  key,
  value,
  options = {},
}: {
  key: string
  value: string
  options?: KeychainItemOptions
}): Promise<void> =>
  inTurn(async () => {
    await settleJournal()
    // Reading an item that is bound to biometry would ask the user for a finger or face.
    const earlier = options.boundToBiometry ? null : await keychain.read(key)
    if (earlier !== null) {
      await openJournal({ [key]: earlier })
    }
    try {
      await write(key, value, options)
      if (earlier !== null) {
        await closeJournal()
      }
    } catch (error) {
      // A prompt that the user left says nothing against the item.
      if (earlier !== null || !isUserCancelledError(error)) {
        // If an earlier value can't be put back now, the next call that uses the keychain does it.
        await (earlier === null ? keychain.remove(key) : settleJournal()).catch(() => {})
      }
      throw error
    }
  }).catch((error) => {
    Logger.error(TAG, 'Error storing item', error, true, value)
    throw error
  })

/**
 * Stores (or, for null, removes) several items as one change: when this fails, or the app is killed
 * meanwhile, either all of them have changed or none.
 */
export const storeItemsTogether = (items: Items): Promise<void> =>
  inTurn(async () => {
    await settleJournal()
    await openJournal(items)
    await settleJournal().catch((error) => {
      // The new values count already, and the next change tries again to write them.
      Logger.error(TAG, 'Error writing changed items', error, true)
    })
  }).catch((error) => {
    Logger.error(TAG, 'Error storing items', error, true)
    throw error
  })

/** Null when there is no such item. A keychain that can't be read throws. */
export async function retrieveStoredItem(
  key: string,
  options: KeychainItemOptions = {}
): Promise<string | null> {
  try {
    const pending = await journalled()
    return Object.hasOwn(pending, key) ? pending[key]! : await keychain.read(key, options)
  } catch (thrown) {
    const error = ensureError(thrown)
    if (!isUserCancelledError(error)) {
      Logger.error(TAG, 'Error retrieving stored item', error, true)
    }
    throw error
  }
}

export const removeStoredItem = (key: string): Promise<void> =>
  inTurn(async () => {
    await settleJournal()
    await keychain.remove(key)
  }).catch((error) => {
    Logger.error(TAG, 'Error clearing item', error, true)
    throw error
  })

/** The names of all items, perhaps without those that are bound to biometry. */
export async function listStoredItems(): Promise<string[]> {
  try {
    const pending = await journalled()
    const names = new Set(await keychain.list())
    names.delete(JOURNAL)
    for (const [name, value] of Object.entries(pending)) {
      value === null ? names.delete(name) : names.add(name)
    }
    return [...names]
  } catch (error) {
    Logger.error(TAG, 'Error listing items', error, true)
    throw error
  }
}

/** Whether the user left the prompt of the keychain. Android's texts follow the phone's language. */
export const isUserCancelledError = (error: unknown): boolean =>
  /user canceled the (operation|authentication)|error: code: (10|13), msg: /i.test(String(error))
