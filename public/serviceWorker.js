// Keeps a copy of the app in the browser, so that the wallet also opens without a connection.

const COPY = 'app'
const PAGE = '/'
/** What a start runs. The build fills it in, so each build brings a new worker (scripts/finishPage.ts). */
const START_FILES = []
/** Milliseconds that the newest page may take before the kept one shows. */
const PATIENCE = 3000

/** Files under these paths are named after their content, so a kept one is never out of date. */
const isFixed = (path) => /^\/(_expo\/static|assets)\//.test(path)
const filesNamedIn = (text) =>
  text.match(/\/(_expo\/static|assets)\/[\w./@-]+\.(js|woff2|png|jpg)/g) ?? []

async function kept(request) {
  const copy = await caches.open(COPY)
  const file = await copy.match(request)
  if (file) return file
  const response = await fetch(request)
  if (response.ok) await copy.put(request, response.clone())
  return response
}

async function newestPage(request) {
  const page = await (await caches.open(COPY)).match(PAGE)
  if (!page) return fetch(request)
  const late = new Promise((resolve) => setTimeout(resolve, PATIENCE, page))
  return Promise.race([fetch(request).catch(() => page), late])
}

/** Replaces the kept page only when all that it needs is here, too. */
async function keepNewestApp() {
  const copy = await caches.open(COPY)
  const page = await fetch(PAGE, { cache: 'no-cache' })
  const text = await page.clone().text()
  if (!page.ok || text === (await (await copy.match(PAGE))?.text())) return
  const files = new Set(filesNamedIn(text))
  for (const path of files) {
    const response = await kept(path)
    if (!response.ok) return
    if (!path.endsWith('.js')) continue
    for (const next of filesNamedIn(await response.text())) files.add(next)
  }
  await copy.put(PAGE, page)
  for (const request of await copy.keys()) {
    const { pathname } = new URL(request.url)
    if (isFixed(pathname) && !files.has(pathname)) await copy.delete(request)
  }
}

/** A browser compiles what is kept during the installation, whole, and need not do that at each start. */
async function install() {
  const copy = await caches.open(COPY)
  await copy.addAll(START_FILES)
  await self.skipWaiting()
}

self.addEventListener('install', (event) => event.waitUntil(install()))
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()))
self.addEventListener('message', (event) => event.waitUntil(keepNewestApp().catch(() => {})))
self.addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (request.method !== 'GET' || origin !== self.location.origin) return
  if (request.mode === 'navigate') {
    event.respondWith(newestPage(request))
  } else if (isFixed(pathname)) {
    event.respondWith(kept(request))
  }
})
