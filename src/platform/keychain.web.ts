import type { Keychain } from './keychain'

/**
 * The browser keeps the items encrypted under a key that no script can read out, in a database of
 * the page's origin.
 */
const ITEMS = 'items'
const KEYS = 'keys'

interface StoredItem {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

const settled = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

let openDatabase: Promise<IDBDatabase> | undefined

function database(): Promise<IDBDatabase> {
  openDatabase ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('keychain', 1)
    request.onupgradeneeded = () => {
      request.result.createObjectStore(ITEMS)
      request.result.createObjectStore(KEYS)
    }
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  }).then(
    (opened) => {
      opened.onclose = () => {
        openDatabase = undefined
      }
      return opened
    },
    (error) => {
      openDatabase = undefined // the next caller tries again
      throw error
    }
  )
  return openDatabase
}

/** Changes one store, and resolves once the change is on the disk. */
async function change(store: string, make: (store: IDBObjectStore) => void): Promise<void> {
  const transaction = (await database()).transaction(store, 'readwrite', { durability: 'strict' })
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error)
    make(transaction.objectStore(store))
  })
}

async function find<T>(store: string, name: string): Promise<T | undefined> {
  return settled((await database()).transaction(store).objectStore(store).get(name))
}

let hasAskedToKeep = false

/**
 * Browsers may clear what a page stores when the disk fills up, unless they agree not to. Most refuse a page that
 * is new to them, so each start asks.
 */
function askToKeep() {
  if (hasAskedToKeep) return
  hasAskedToKeep = true
  navigator.storage?.persist?.().catch(() => {})
}

async function encryptionKey(): Promise<CryptoKey> {
  askToKeep()
  const existing = await find<CryptoKey>(KEYS, 'key')
  if (existing) return existing
  const created = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ])
  // Another caller may have made a key meanwhile: the first one counts.
  await change(KEYS, (keys) => {
    const request = keys.get('key')
    request.onsuccess = () => request.result ?? keys.put(created, 'key')
  })
  return (await find<CryptoKey>(KEYS, 'key'))!
}

/** The name is part of what the encryption protects, so no item can pass for another. */
const cipher = (name: string, iv: Uint8Array<ArrayBuffer>) => ({
  name: 'AES-GCM',
  iv,
  additionalData: new TextEncoder().encode(name),
})

export const keychain: Keychain = {
  async write(name, value, { boundToBiometry } = {}) {
    if (boundToBiometry) {
      throw new Error('A browser has no biometry to bind an item to')
    }
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt(
      cipher(name, iv),
      await encryptionKey(),
      new TextEncoder().encode(value)
    )
    await change(ITEMS, (items) => items.put({ iv, data } satisfies StoredItem, name))
    return true
  },
  async read(name) {
    const item = await find<StoredItem>(ITEMS, name)
    if (!item) return null
    const value = await crypto.subtle.decrypt(
      cipher(name, item.iv),
      await encryptionKey(),
      item.data
    )
    return new TextDecoder().decode(value)
  },
  remove: (name) => change(ITEMS, (items) => items.delete(name)),
  async list() {
    const names = (await database()).transaction(ITEMS).objectStore(ITEMS).getAllKeys()
    return (await settled(names)) as string[]
  },
  getSupportedBiometryType: async () => null,
}
