import { createReadStream, existsSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import path from 'node:path'

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.ttf': 'font/ttf',
  '.ico': 'image/x-icon',
}

/** Serves an exported app. The page carries the settings, so one build serves any set of services. */
export async function serveApp(folder: string, settings?: Record<string, string>, port = 0) {
  const root = path.resolve(folder)
  const page = readFileSync(path.join(root, 'index.html'), 'utf8').replace(
    '<head>',
    `<head><script>zentavoSettings=${JSON.stringify(settings ?? {}).replaceAll('<', '\\u003c')}</script>`
  )
  const server = createServer((request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost')
    const file = path.join(root, decodeURIComponent(pathname))
    if (pathname !== '/' && file.startsWith(root + path.sep) && existsSync(file)) {
      response.setHeader('content-type', types[path.extname(file)] ?? 'application/octet-stream')
      createReadStream(file).pipe(response)
    } else {
      response.setHeader('content-type', types['.html']!)
      response.end(page)
    }
  })
  await new Promise<void>((resolve) => server.listen(port, resolve))
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    stop: () =>
      new Promise<void>((resolve) => {
        server.close(() => resolve())
        server.closeAllConnections()
      }),
  }
}
