import { type KeychainItemOptions, keychain } from 'src/platform/keychain'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { queue } from 'src/utils/queue'
import { pause } from 'src/utils/waiting'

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

/** Changes wait for each other, or the journal of one would undo another. */
const inTurn = queue()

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

/** A phone that has locked answers again once its owner is back. */
const ANSWER_TRIES = 60
const ANSWER_INTERVAL_MS = 1000

async function readJournal(tries = 1): Promise<string | null> {
  try {
    const text = await keychain.read(JOURNAL)
    journal = text === null || text === EMPTY_JOURNAL ? null : JSON.parse(text)
    return text
  } catch (error) {
    if (tries <= 1) throw error
    await pause(ANSWER_INTERVAL_MS)
    return readJournal(tries - 1)
  }
}

/**
 * A change is made once the journal holds it, so what it holds decides here, and not what the keychain
 * has said to the writing: what the next start will do must not be called failed.
 */
async function openJournal(items: Items) {
  const text = JSON.stringify(items)
  journal = undefined
  let failure: Error | undefined
  try {
    if (!(await keychain.write(JOURNAL, text))) failure = new Error('Store result false')
  } catch (error) {
    failure = ensureError(error)
  }
  try {
    if ((await readJournal(failure ? ANSWER_TRIES : 1)) === text) return
  } catch (error) {
    if (failure) throw error
    journal = items // the phone has locked since
    return
  }
  throw failure ?? new Error('The journal does not match what was written')
}

/**
 * Empties the journal and never removes it: half removed it couldn't be read, and then no item could. When that
 * fails the journal may be gone all the same, and without it no value may be written a second time.
 */
async function closeJournal() {
  journal = undefined
  try {
    if (!(await keychain.write(JOURNAL, EMPTY_JOURNAL))) throw new Error('Store result false')
    journal = null
  } catch (error) {
    await readJournal()
    if (journal) throw error
  }
}

/** Puts the journal's values in their places. */
async function settleJournal() {
  if (journal === undefined) await readJournal()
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
 * Stores (or, for null, removes) one or several items as one change: when this fails, or the app is
 * killed meanwhile, either all of them have changed or none.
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

/**
 * The journal is readable without biometry, so it can't hold such a value. It holds the removal instead:
 * a writing that fails or is cut short leaves no item.
 */
const storeBoundItem = (key: string, value: string, options: KeychainItemOptions): Promise<void> =>
  inTurn(async () => {
    await settleJournal()
    await openJournal({ [key]: null })
    try {
      await write(key, value, options)
    } catch (error) {
      // A prompt that the user left says nothing against the item.
      await (isUserCancelledError(error) ? closeJournal() : settleJournal()).catch(() => {})
      throw error
    }
    await closeJournal()
  }).catch((error) => {
    Logger.error(TAG, 'Error storing item', error, true, value)
    throw error
  })

export const storeItem = ({
  key,
  value,
  options = {},
}: {
  key: string
  value: string
  options?: KeychainItemOptions
}): Promise<void> =>
  options.boundToBiometry
    ? storeBoundItem(key, value, options)
    : storeItemsTogether({ [key]: value })

export const removeStoredItem = (key: string): Promise<void> => storeItemsTogether({ [key]: null })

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

/**
 * Throws while no item can be read, as when the phone is locked. Only one that is there can tell: of any other a
 * locked iPhone says that there is none.
 */
const ensureReadable = () =>
  inTurn(async () => {
    if ((await keychain.read(JOURNAL)) === null) await write(JOURNAL, EMPTY_JOURNAL)
  })

/**
 * The same, but an item that alone can't be read counts as none. Android may have half removed it, or
 * lost its key.
 */
export async function retrieveReadableItem(key: string): Promise<string | null> {
  try {
    return await retrieveStoredItem(key)
  } catch {
    await ensureReadable()
    return retrieveStoredItem(key).catch(() => null)
  }
}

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
