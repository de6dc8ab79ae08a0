// Keeps one release of the app whole in the browser. The wallet then also opens without a connection, and
// whatever its host answers instead.

// The build fills these in, so each release brings a new worker (scripts/bundle/nameRelease.ts).
const RELEASE = ''
/** The beginning of each file's SHA-256, by its path. The paths change with the content, too. */
const FILES = {}
/** All files together, in bytes. */
const SIZE = 0
/** Those that a start runs. */
const START_FILES = []
/** The paths that links to the app have, beside the page's. A website on the same host has others. */
const LINK_PATHS = []

/** Each release has a cache by its name. The page comes into that last: with it, the release is whole. */
const PAGE = '/'
/** Milliseconds that the host may take for the page before the kept one shows. */
const PATIENCE = 3000

/**
 * Gives up after a minute: on a phone's network some answers never come to their end. The browser would wait
 * for five minutes, and whoever presses "Update" with it.
 */
const ask = (path, cache) => fetch(path, { cache, signal: AbortSignal.timeout(60_000) })

/**
 * The release before may have it, too. Many a host answers a file that it lacks with its page, and the browser
 * keeps that under the file's name.
 */
async function findFile(path) {
  const places = [() => caches.match(path), () => ask(path, 'default'), () => ask(path, 'reload')]
  for (const find of places) {
    // One answer that doesn't come, or not to its end, doesn't cost the release.
    const response = await find().catch(() => {})
    const copy = response?.clone()
    const content = await copy?.arrayBuffer().catch(() => {})
    if (!content) continue
    const hash = new Uint8Array(await crypto.subtle.digest('SHA-256', content))
    const digits = [...hash].map((byte) => byte.toString(16).padStart(2, '0')).join('')
    if (!digits.startsWith(FILES[path])) continue
    // A browser compiles whole each script that is kept during the installation as it came. That pays for the
    // start's alone, which needn't be compiled at each start then.
    return START_FILES.includes(path) ? response : new Response(content)
  }
  throw new Error(`${path} is not online`)
}

/**
 * Gives the page only if it is this release's. Its host may have put new settings into it.
 * A development server's belongs to no release, and shows at once.
 */
async function fetchPage() {
  const page = await ask(PAGE, 'no-cache')
  const text = await page.text()
  // A browser refuses to open a page that has come by way of another address.
  const response = new Response(text, { headers: page.headers })
  if (text.includes('data-release=""')) return response
  if (!text.includes(RELEASE)) throw new Error('Another page is online')
  await (await caches.open(RELEASE)).put(PAGE, response.clone())
  return response
}

async function fetchRelease(release) {
  const paths = Object.keys(FILES)
  while (paths.length) {
    const several = paths.splice(0, 10)
    await Promise.all(several.map(async (path) => release.put(path, await findFile(path))))
  }
  await fetchPage()
}

/** Fails as long as anything of the release is missing: the earlier one stays, and the browser tries again. */
async function install() {
  const names = await caches.keys() // the oldest first
  const pages = await Promise.all(names.map((cacheName) => caches.match(PAGE, { cacheName })))
  const inUse = names.findLast((_, index) => pages[index])
  if (inUse !== RELEASE) {
    // The others are the one before that, and what is left of an installation that was cut short.
    for (const name of names) if (name !== inUse) await caches.delete(name)
    const release = await caches.open(RELEASE)
    // Browsers don't tell how much room there is, so it is tried. It takes its size, what the browser makes of
    // the start's scripts, and some that is left to the wallet. A cache that stays empty tells "Update" that
    // there is too little (src/platform/newestRelease.ts).
    await release.put('/room', new Response(new Uint8Array(2 * SIZE)))
    await release.delete('/room')
    try {
      await fetchRelease(release)
    } catch (error) {
      await caches.delete(RELEASE)
      throw error
    }
  }
  await self.skipWaiting()
}

async function openPage(request) {
  const page = await caches.match(PAGE, { cacheName: RELEASE })
  if (!page) return fetch(request)
  const late = new Promise((resolve) => setTimeout(resolve, PATIENCE, page))
  return Promise.race([fetchPage().catch(() => page), late])
}

/** A page of the release before may still be open. A file's name tells all; its host may say that it varies. */
const openFile = async (request) =>
  (await caches.match(request, { cacheName: RELEASE, ignoreVary: true })) ??
  (await caches.match(request, { ignoreVary: true })) ??
  fetch(request)

const isOfApp = (pathname) =>
  pathname === PAGE ||
  LINK_PATHS.some((path) => new RegExp(`^${path.replace('*', '.*')}$`).test(pathname))

self.addEventListener('install', (event) => event.waitUntil(install()))
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()))
self.addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (request.method !== 'GET' || origin !== self.location.origin) return
  if (/^\/(_expo|assets)\//.test(pathname)) event.respondWith(openFile(request))
  else if (request.mode === 'navigate' && isOfApp(pathname)) event.respondWith(openPage(request))
})
