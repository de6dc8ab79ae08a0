/** @jest-environment node */
import { createServer, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { request } from 'src/api/request'
import * as v from 'valibot'

/**
 * The server looks this up at each request, so a test can change the answer while the server runs.
 */
let answer: RequestListener
const server = createServer((...args) => answer(...args))
let url: string
beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/path`
})
afterAll(() => {
  // `close` alone waits for connections that are still in use, such as those left without an
  // answer.
  server.closeAllConnections()
  server.close()
})

test('query, body and headers arrive as they were given', async () => {
  answer = async (incoming, response) => {
    const { method, url, headers } = incoming
    response.end(JSON.stringify({ method, url, headers, body: await text(incoming) }))
  }
  // The URL already has a "?", so the query is joined with "&". "+49 1&2" first becomes
  // "%2B49+1%262"; a real plus is encoded by then, so turning "+" into "%20" touches only the
  // blank. The given content type replaces the one that `json` sets.
  const seen = await request(`${url}?v=2`, {
    query: { phone: '+49 1&2', ids: ['a', 'b'], none: [], absent: undefined, zero: 0, no: false },
    json: { a: 1 },
    headers: { 'content-type': 'application/json; charset=utf-8' },
    reply: v.unknown(),
  })
  expect(seen).toMatchObject({
    method: 'POST',
    url: '/path?v=2&phone=%2B49%201%262&ids=a&ids=b&zero=0&no=false',
    headers: { 'content-type': 'application/json; charset=utf-8' },
    body: '{"a":1}',
  })
})

// The 20 million characters are valid JSON of the right shape, so only the limit of 16 million
// refuses them. A refusal's text stays in the error's `body`, for callers to read, but not in its
// message.
test.each<[string, RequestListener, object]>([
  [
    'a refusal',
    (_, response) => response.writeHead(409).end('secret exists'),
    { kind: 'status', status: 409, body: 'secret exists' },
  ],
  ['no JSON', (_, response) => response.end('<p>secret'), { kind: 'badReply' }],
  ['another shape', (_, response) => response.end('{"n":"secret"}'), { kind: 'badReply' }],
  [
    'a reply without end',
    (_, response) => response.end(`{"n":1,"secret":"${'x'.repeat(2e7)}"}`),
    { kind: 'badReply' },
  ],
  ['a broken connection', (incoming) => incoming.destroy(), { kind: 'network' }],
])('%s is an error whose message quotes neither query nor body', async (_, listener, expected) => {
  answer = listener
  const error = await request(url, {
    query: { key: 'secret' },
    reply: v.object({ n: v.number() }),
  }).catch((error) => error)
  expect(error).toMatchObject({ name: 'ApiError', ...expected })
  expect(error.message).not.toContain('secret')
})

test('the page of a network that wants a login is no answer, also where only the status counts', async () => {
  // The status is 200 and no `reply` is given, so only the look at the body's start can tell. "OK"
  // passes below because without a schema the body is never parsed.
  answer = (_, response) => response.end('\n<!DOCTYPE html><title>Log in</title>')
  await expect(request(url, { json: {} })).rejects.toMatchObject({ kind: 'badReply' })
  answer = (_, response) => response.end('OK')
  await request(url, { json: {} })
})

// In the second case `fetch` has already resolved with the headers, and it is reading the body
// that hangs. The timer must run on until then.
test.each<[string, RequestListener]>([
  ['no answer', () => {}],
  ['a body that never ends', (_, response) => response.write('{')],
])('the time limit covers %s', async (_, listener) => {
  answer = listener
  await expect(request(url, { timeout: 200 })).rejects.toMatchObject({ kind: 'timeout' })
})

test('the caller can give up, which closes the connection', async () => {
  const caller = new AbortController()
  const closed = new Promise((resolve) => {
    // Aborting from inside the handler makes sure that the request is under way. The listener for
    // `close` is set first, so the event can't be missed.
    answer = (_, response) => {
      response.on('close', resolve)
      caller.abort()
    }
  })
  await expect(request(url, { signal: caller.signal })).rejects.toMatchObject({ kind: 'cancelled' })
  await closed
  // A signal that was aborted beforehand rejects before anything is sent.
  await expect(request(url, { signal: caller.signal })).rejects.toMatchObject({ kind: 'cancelled' })
})
