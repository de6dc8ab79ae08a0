import { type BrowserContext, expect, type Page } from '@playwright/test'
import type { STATE_VERSION } from 'src/store/migrations/createMigrate'
import { mergeStates, type StateOverrides } from 'testing/state'
import type { TestWallet } from 'testing/wallet'

const VERSION: typeof STATE_VERSION = 235
const FILE = ['documents', 'state', encodeURIComponent('zentavo:root')]
export const STATE_PATH = FILE.join('/')

/** An app whose wallet isn't registered would do so at its start, and the wallet would get its money. */
const registered: StateOverrides = { account: { isRegistered: true } }

/** What the state's file holds for the wallet. */
export const storedState = (wallet: TestWallet, state: StateOverrides = {}) => ({
  _persist: { version: VERSION },
  ...mergeStates(registered, wallet.state, state),
})

/** A page of the app's origin without the app: the browser shows it the same files. */
export async function emptyPage(context: BrowserContext): Promise<Page> {
  const page = await context.newPage()
  await page.route('**/empty', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<title>Empty</title>' })
  )
  await page.goto('/empty')
  return page
}

export const writeState = (page: Page, text: string) =>
  page.evaluate(
    async ({ file, text }) => {
      let folder = await navigator.storage.getDirectory()
      for (const name of file.slice(0, -1)) {
        folder = await folder.getDirectoryHandle(name, { create: true })
      }
      const handle = await folder.getFileHandle(file.at(-1)!, { create: true })
      const stream = await handle.createWritable()
      await stream.write(text)
      await stream.close()
    },
    { file: FILE, text }
  )

export const readState = (page: Page) =>
  page.evaluate(async (file) => {
    let folder = await navigator.storage.getDirectory()
    for (const name of file.slice(0, -1)) folder = await folder.getDirectoryHandle(name)
    return (await (await folder.getFileHandle(file.at(-1)!)).getFile()).text()
  }, FILE)

/** For an app that runs: a read fails when it falls into the moment in which the file is replaced. */
export async function readRunningState(page: Page) {
  let text = ''
  await expect(async () => {
    text = await readState(page)
  }).toPass({ timeout: 10_000 })
  return text
}

/** Waits until the app, which writes in the background, has stored this: before a reload, say. */
export const expectStored = (page: Page, state: object) =>
  expect(async () => expect(JSON.parse(await readState(page))).toMatchObject({ ...state })).toPass({
    timeout: 10_000,
  })

/** Fills a keychain that the app has never opened, in the form of `platform/keychain.web.ts`. */
const writeKeychain = (page: Page, items: Record<string, string>) =>
  page.evaluate(async (items) => {
    const bytes = (text: string) => new TextEncoder().encode(text)
    const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    const encrypted = await Promise.all(
      Object.entries(items).map(async ([name, value]) => {
        const iv = crypto.getRandomValues(new Uint8Array(12))
        const cipher = { name: 'AES-GCM', iv, additionalData: bytes(name) }
        return { name, iv, data: await crypto.subtle.encrypt(cipher, key, bytes(value)) }
      })
    )
    await new Promise<void>((resolve, reject) => {
      const request = indexedDB.open('keychain', 1)
      request.onupgradeneeded = () => {
        request.result.createObjectStore('keys').put(key, 'key')
        const store = request.result.createObjectStore('items')
        for (const { name, ...item } of encrypted) store.put(item, name)
      }
      request.onsuccess = () => resolve(request.result.close())
      request.onerror = () => reject(request.error)
    })
  }, items)

/** Leaves in a fresh browser profile what the onboarding of this wallet would have left. */
export async function installWallet(
  context: BrowserContext,
  wallet: TestWallet,
  state: StateOverrides = {}
) {
  const page = await emptyPage(context)
  const stored = storedState(wallet, state)
  await Promise.all([
    writeKeychain(page, wallet.keychainItems),
    writeState(page, JSON.stringify(stored)),
  ])
  await page.close()
}
