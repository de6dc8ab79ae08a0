import { readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import { gzipSync } from 'node:zlib'
import { filesIn } from './filesIn'
import { LOOPBACK } from './ports'
import { decoded, requestedUrl } from './requestedUrl'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.woff2': 'font/woff2',
  '.ico': 'image/x-icon',
}

/** Where the local settings expect the app. */
const USUAL_URL = 'http://localhost:8081'

const PAGE = '/index.html'

/** For all files but the page, which alone keeps its name when its content changes. */
const FOR_EVER = 'public, max-age=31536000, immutable'

/** No other page may frame the wallet, nor lead its window elsewhere because it has opened it. */
const ALONE = {
  'content-security-policy': "frame-ancestors 'none'",
  'cross-origin-opener-policy': 'same-origin-allow-popups',
}

/**
 * Serves an exported app as a host would, compressed and for browsers to keep. The page carries the
 * settings, so one build serves any set of services.
 */
export async function serveApp(folder: string, settings?: Record<string, string>, port = 0) {
  // Read whole, so that a build that replaces them meanwhile breaks no open app.
  const files = new Map(filesIn(folder).map((name) => [name, readFileSync(folder + name)]))
  const url = () => `http://localhost:${(server.address() as AddressInfo).port}`
  const page = () => {
    // The app's links lead back to it, whichever port it got.
    const values = JSON.stringify(settings ?? {})
      .replaceAll(USUAL_URL, url())
      .replaceAll('<', '\\u003c')
    const html = files.get(PAGE)!.toString()
    return html.replace('<head>', `<head><script>zentavoSettings=${values}</script>`)
  }
  const packed = new Map<string, Buffer>()
  const pack = (name: string) => {
    const content = packed.get(name) ?? gzipSync(name === PAGE ? page() : files.get(name)!)
    packed.set(name, content)
    return content
  }
  const server = createServer((request, response) => {
    const asked = decoded(requestedUrl(request).pathname)
    // The app's own addresses look like folders.
    const name = path.extname(asked) ? asked : PAGE
    if (!files.has(name)) {
      response.writeHead(404).end()
      return
    }
    response.setHeader('content-type', types[path.extname(name)] ?? 'application/octet-stream')
    response.setHeader('content-encoding', 'gzip')
    response.setHeader('cache-control', /^\/(_expo|assets)\//.test(name) ? FOR_EVER : 'no-cache')
    response.setHeaders(new Map(Object.entries(ALONE)))
    response.end(pack(name))
  })
  await new Promise<void>((resolve) => server.listen(port, LOOPBACK, resolve))
  return {
    url: url(),
    stop: () =>
      new Promise<void>((resolve) => {
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}
