// Keeps one release of the app whole in the browser. The wallet then also opens without a connection, and
// whatever its host answers instead.

// The build fills these in, so each release brings a new worker (scripts/bundle/nameRelease.ts).
const RELEASE = ''
/** The beginning of each file's SHA-256, by its path. The paths change with the content, too. */
const FILES = {}
/** Those that a start runs. */
const START_FILES = []

/** The cache of all releases' files. That of a release has the page, and the list of its files. */
const SHARED = 'files'
const PAGE = '/'
const LIST = '/files'
/** Milliseconds that the host may take for the page before the kept one shows. */
const PATIENCE = 3000

/** Many a host answers a file that it lacks with its page, and the browser keeps that under the file's name. */
async function fetchFile(path) {
  for (const cache of ['default', 'reload']) {
    const response = await fetch(path, { cache })
    const content = await response.clone().arrayBuffer()
    const hash = new Uint8Array(await crypto.subtle.digest('SHA-256', content))
    const digits = [...hash].map((byte) => byte.toString(16).padStart(2, '0')).join('')
    if (!digits.startsWith(FILES[path])) continue
    // A browser compiles whole each script that is kept during the installation as it came. That pays for the
    // start's alone, which needn't be compiled at each start then.
    return START_FILES.includes(path) ? response : new Response(content)
  }
  throw new Error(`${path} is not online`)
}

/** Gives the page only if it is this release's. Its host may have put new settings into it. */
async function fetchPage() {
  const page = await fetch(PAGE, { cache: 'no-cache' })
  const text = await page.text()
  if (!text.includes(RELEASE)) throw new Error('Another page is online')
  // A browser refuses to open a page that has come by way of another address.
  const response = new Response(text, { headers: page.headers })
  await (await caches.open(RELEASE)).put(PAGE, response.clone())
  return response
}

/** Fails as long as anything of the release is missing: the earlier one stays, and the browser tries again. */
async function install() {
  const files = await caches.open(SHARED)
  for (const path of Object.keys(FILES)) {
    if (!(await files.match(path))) await files.put(path, await fetchFile(path))
  }
  await fetchPage()
  await (await caches.open(RELEASE)).put(LIST, new Response(JSON.stringify(Object.keys(FILES))))
  await self.skipWaiting()
}

/** Leaves what the release before has, of which a page may still be open. */
async function activate() {
  let before = { paths: [] }
  for (const name of await caches.keys()) {
    const list = await caches.match(LIST, { cacheName: name })
    if (list && name !== RELEASE) before = { name, paths: await list.json() }
  }
  const left = [SHARED, RELEASE, before.name]
  for (const name of await caches.keys()) if (!left.includes(name)) await caches.delete(name)
  const files = await caches.open(SHARED)
  for (const request of await files.keys()) {
    const { pathname } = new URL(request.url)
    if (!FILES[pathname] && !before.paths.includes(pathname)) await files.delete(request)
  }
  await self.clients.claim()
}

async function openPage(request) {
  const page = await caches.match(PAGE, { cacheName: RELEASE })
  if (!page) return fetch(request)
  const late = new Promise((resolve) => setTimeout(resolve, PATIENCE, page))
  return Promise.race([fetchPage().catch(() => page), late])
}

const openFile = async (request) =>
  (await caches.match(request, { cacheName: SHARED })) ?? fetch(request)

self.addEventListener('install', (event) => event.waitUntil(install()))
self.addEventListener('activate', (event) => event.waitUntil(activate()))
self.addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (request.method !== 'GET' || origin !== self.location.origin) return
  if (request.mode === 'navigate') event.respondWith(openPage(request))
  else if (/^\/(_expo|assets)\//.test(pathname)) event.respondWith(openFile(request))
})
