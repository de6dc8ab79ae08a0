import { existsSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'
import { gzipSync } from 'node:zlib'
import { LOOPBACK } from './ports'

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

/** For all files but the page, which alone keeps its name when its content changes. */
const FOR_EVER = 'public, max-age=31536000, immutable'

/**
 * Serves an exported app as a host would, compressed and for browsers to keep. The page carries the
 * settings, so one build serves any set of services.
 */
export async function serveApp(folder: string, settings?: Record<string, string>, port = 0) {
  const root = path.resolve(folder)
  const html = readFileSync(path.join(root, 'index.html'), 'utf8')
  const url = () => `http://localhost:${(server.address() as AddressInfo).port}`
  const page = () => {
    // The app's links lead back to it, whichever port it got.
    const values = JSON.stringify(settings ?? {})
      .replaceAll(USUAL_URL, url())
      .replaceAll('<', '\\u003c')
    return html.replace('<head>', `<head><script>zentavoSettings=${values}</script>`)
  }
  const packed = new Map<string, Buffer>()
  const pack = (name: string, read: () => string | Buffer) => {
    const content = packed.get(name) ?? gzipSync(read())
    packed.set(name, content)
    return content
  }
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost')
    const file = path.join(root, decodeURIComponent(pathname))
    const isFile = pathname !== '/' && file.startsWith(root + path.sep) && existsSync(file)
    const type = types[isFile ? path.extname(file) : '.html'] ?? 'application/octet-stream'
    response.setHeader('content-type', type)
    response.setHeader('content-encoding', 'gzip')
    response.setHeader(
      'cache-control',
      /^\/(_expo|assets)\//.test(pathname) ? FOR_EVER : 'no-cache'
    )
    response.end(isFile ? pack(file, () => readFileSync(file)) : pack('page', page))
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
