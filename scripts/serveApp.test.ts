/** @jest-environment node */
import { mkdirSync, mkdtempSync, writeFileSync } from 'node:fs'
import http from 'node:http'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { HttpServer } from 'services/http'
import { serveApp } from './serveApp'

/** Sends the path as it is. */
const ask = (url: string, target: string, headers = {}) =>
  new Promise<string>((resolve, reject) => {
    // Only the host and port come from the parsed URL. The target travels beside them, because
    // parsing would normalize or refuse some of the broken paths before they were sent.
    const { hostname, port } = new URL(url)
    const request = http.get(
      { hostname, port, path: target, headers, agent: false },
      (response) => {
        // Nobody reads the body, so it is let run off; otherwise the response would never end.
        response.resume()
        resolve(`${response.statusCode} ${response.headers['content-type']}`)
      }
    )
    request.on('error', reject)
  })

/**
 * Broken escapes, paths that read as a host, a folder's name, and dots hidden by escapes. None has
 * a file extension.
 */
const BROKEN = ['/%', '/%E0%A4%A/x', '//', '//[', 'http://[/', '/assets', '/..%2f..%2f']

test('an exported app answers each file by its name, and every other path with its page', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'app-'))
  mkdirSync(`${folder}/assets`)
  writeFileSync(`${folder}/index.html`, '<head>')
  writeFileSync(`${folder}/assets/a@2x.png`, 'a')
  const { url, stop } = await serveApp(folder)
  const page = '200 text/html; charset=utf-8'
  // The last target's stray percent sign stands in the query, not in the path.
  for (const target of [...BROKEN, '/pay?address=0x1%']) expect(await ask(url, target)).toBe(page)
  expect(await ask(url, '/assets/a@2x.png')).toBe('200 image/png')
  // A name with an extension counts as a file, so a missing one gets 404 instead of the page.
  for (const missing of ['/assets/b@2x.png', '/_expo/static/js/web/index-1.js', '/worker.js']) {
    expect(await ask(url, missing)).toMatch(/^404/)
  }
  await stop()
})

test('a service outlives a broken path, also where a socket is asked for', async () => {
  const server = new HttpServer({ 'GET /tokens/:id': ({ params }) => params.id })
  const url = `http://localhost:${await server.listen(0)}`
  for (const target of BROKEN) {
    expect(await ask(url, target)).toMatch(/^404/)
    // Node hands such a request to a server's upgrade listener if it has one, apart from the usual
    // handler.
    const upgrade = { connection: 'upgrade', upgrade: 'websocket' }
    expect(await ask(url, target, upgrade)).toMatch(/^404/)
  }
  // Here the route does match, and the broken escape is the value of its parameter.
  expect(await ask(url, '/tokens/%')).toMatch(/^200/)
  await server.close()
})
