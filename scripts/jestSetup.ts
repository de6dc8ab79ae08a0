import { webcrypto } from 'node:crypto'
import { TextDecoder, TextEncoder } from 'node:util'
import { runInThisContext } from 'node:vm'
import { CookieJar } from 'testing/CookieJar'

// What browsers have and jsdom lacks.
Object.assign(globalThis, { TextEncoder, TextDecoder })
globalThis.structuredClone ??= runInThisContext('structuredClone')
performance.getEntriesByType ??= () => []
if (typeof fetch === 'undefined') {
  // The real network. The signal's classes belong to it: it takes no others.
  for (const name of [
    'fetch',
    'Headers',
    'Request',
    'Response',
    'AbortController',
    'AbortSignal',
  ]) {
    Object.defineProperty(globalThis, name, {
      value: runInThisContext(name),
      configurable: true,
      writable: true,
    })
  }
}
const plainFetch = fetch
const cookieJar = new CookieJar()
globalThis.fetch = async (url, init) => {
  if (init?.credentials !== 'include') return plainFetch(url, init)
  const headers = [...new Headers(init.headers), ...cookieJar.headersFor(String(url))]
  const response = await plainFetch(url, { ...init, headers })
  cookieJar.take(String(url), response)
  if (typeof document !== 'undefined') {
    // biome-ignore lint/suspicious/noDocumentCookie: the page's own store hides what is HttpOnly
    for (const line of response.headers.getSetCookie()) document.cookie = line
  }
  return response
}
Object.defineProperty(globalThis, 'crypto', { value: webcrypto, configurable: true })
for (const name of ['indexedDB', 'IDBKeyRange'] as const) {
  // Loaded by the tests that store something.
  Object.defineProperty(globalThis, name, {
    get: () => require('fake-indexeddb')[name],
    configurable: true,
  })
}
if (typeof window !== 'undefined') {
  window.matchMedia ??= (query: string) =>
    ({
      matches: false,
      media: query,
      addListener: () => {},
      removeListener: () => {},
      addEventListener: () => {},
      removeEventListener: () => {},
    }) as unknown as MediaQueryList
  window.ResizeObserver ??= class {
    observe() {}
    unobserve() {}
    disconnect() {}
  }
}
