import { type BrowserContext, expect, type Page } from '@playwright/test'
import type { TestWallet } from 'testing/wallet'

interface Secret {
  name: string
  pattern: RegExp
  /** The addresses that it is meant for. */
  goesTo?: RegExp
}

/** Watches all that a test's pages send, log and store for what must not be there. */
export class Secrets {
  private readonly secrets: Secret[] = []
  private readonly profiles: BrowserContext[] = []
  private readonly seen: { place: string; text: string }[] = []

  constructor(private readonly appUrl: string) {}

  watch(profile: BrowserContext) {
    this.profiles.push(profile)
    profile.on('console', (line) => this.seen.push({ place: 'the log', text: line.text() }))
    profile.on('request', (request) => {
      // The address at which a test opens the app stands for a link that the phone is handed.
      if (request.isNavigationRequest() && request.url().startsWith(this.appUrl)) return
      const text = [request.url(), JSON.stringify(request.headers()), request.postData()].join(' ')
      this.seen.push({ place: request.url(), text })
    })
  }

  /** The test fails at its end if this was anywhere but in a request to `goesTo`. */
  keep(name: string, secret: string, goesTo?: RegExp) {
    // The secret is found however its words are joined, but not by chance in the middle of a hash.
    const words = secret.replace(/^0x/, '').split(/\W+/).join('(\\W|%\\w\\w)+')
    const pattern = secret.length < 16 ? `(?<![\\w.])${words}(?!\\w)` : words
    this.secrets.push({ name, pattern: new RegExp(pattern, 'i'), goesTo })
  }

  keepWallet({ phrase, privateKey, pin }: Pick<TestWallet, 'phrase' | 'privateKey' | 'pin'>) {
    this.keep('the phrase', phrase.split(' ').slice(0, 4).join(' '))
    this.keep('the key', privateKey)
    this.keep('the PIN', pin)
  }

  async leaks(): Promise<string[]> {
    if (this.secrets.length === 0) return []
    const places = [...this.seen]
    for (const profile of this.profiles) {
      const page = profile.pages().find((one) => one.url().startsWith(this.appUrl))
      if (page) places.push({ place: 'the storage', text: await everythingStored(page) })
    }
    return this.secrets.flatMap(({ name, pattern, goesTo }) =>
      places
        .filter(({ place, text }) => !goesTo?.test(place) && pattern.test(text))
        .map(({ place, text }) => {
          const at = text.search(pattern)
          return `${name} is in ${place}, after: ${text.slice(Math.max(0, at - 120), at)}`
        })
    )
  }
}

/** Everything that the page has stored, as one text. */
export async function everythingStored(page: Page) {
  let text = ''
  // A read fails when it falls into the moment in which a file is replaced.
  await expect(async () => {
    text = await readStorage(page)
  }).toPass({ timeout: 10_000 })
  return text
}

const readStorage = (page: Page) =>
  page.evaluate(async () => {
    const found = [document.cookie, JSON.stringify(localStorage), JSON.stringify(sessionStorage)]

    const readFolder = async (folder: FileSystemDirectoryHandle) => {
      for await (const entry of folder.values()) {
        if (entry.kind === 'directory') await readFolder(entry)
        else found.push(entry.name, await (await entry.getFile()).text())
      }
    }
    await readFolder(await navigator.storage.getDirectory())

    const result = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result)
        request.onerror = () => reject(request.error)
      })
    const asText = (_: string, value: unknown) =>
      value instanceof ArrayBuffer || ArrayBuffer.isView(value)
        ? new TextDecoder('latin1').decode(value as ArrayBuffer)
        : value
    for (const { name } of await indexedDB.databases()) {
      const database = await result(indexedDB.open(name!))
      for (const store of database.objectStoreNames) {
        const entries = database.transaction(store).objectStore(store)
        found.push(JSON.stringify(await result(entries.getAllKeys()), asText))
        found.push(
          JSON.stringify(
            await result(database.transaction(store).objectStore(store).getAll()),
            asText
          )
        )
      }
      database.close()
    }
    return found.join('\n')
  })
