/*
 * Tests the location workflow against a real HTTP server on this machine and the connectivity
 * workflow against events of the browser. The server sends whatever `reply` holds, so a case sets
 * it first, runs the saga to its end and then reads the store. Both workflows work on one shared
 * store.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { runSaga } from 'redux-saga'
import { pause } from 'src/utils/waiting'

let reply: { status: number; body: string }
const server = createServer((_, response) => {
  response.statusCode = reply.status
  response.end(reply.body)
})

/**
 * Only the types are taken here. The modules load in beforeAll, once the port of the server is
 * known.
 */
let saga: typeof import('src/networkInfo/saga')
let store: typeof import('testing/store').store

beforeAll(async () => {
  // Port 0 has the system choose a free one, which is read back from the server afterwards.
  await new Promise<void>((resolve) => server.listen(0, resolve))
  const { port } = server.address() as AddressInfo
  // In place before the imports below, so that code which reads the settings while loading finds
  // the test server.
  globalThis.zentavoSettings = {
    ALFAJORES_API_URL: `http://localhost:${port}`,
    LOGGER_LEVEL: 'error',
  }
  saga = await import('src/networkInfo/saga')
  store = (await import('testing/store')).store
  jest.spyOn(console, 'error').mockImplementation(() => {})
})
afterAll(() => server.close())

const located = { countryCodeAlpha2: 'CU', region: 'Havana', ipAddress: '203.0.113.7' }
const nowhere = { countryCodeAlpha2: null, region: null, ipAddress: null }
/** What the browser of the tests, set to English of the United States, gives away. */
const estimated = { ...nowhere, countryCodeAlpha2: 'US' }

test.each([
  ['a location', 200, located, located],
  ['a location that the service does not know', 200, nowhere, nowhere],
  [
    'a location of which only the country is known',
    200,
    { countryCodeAlpha2: 'CU', ipAddress: 7 },
    { ...nowhere, countryCodeAlpha2: 'CU' },
  ],
  ['an error with status 200', 200, { ...located, error: 'no database' }, estimated],
  ['a location with a status of failure', 500, located, estimated],
  ['a reply without the fields', 200, { message: 'ok' }, estimated],
  ['a field of another type', 200, { ...located, countryCodeAlpha2: 53 }, estimated],
  ['a page of a hotel network', 200, '<html>Log in</html>', estimated],
])('%s', async (_, status, body, expected) => {
  // A string is sent as it is, which makes the page of the hotel network a body that is not JSON.
  reply = { status, body: typeof body === 'string' ? body : JSON.stringify(body) }
  await runSaga(store, saga.fetchUserLocationData).toPromise()
  expect(store.getState().networkInfo.userLocationData).toEqual(expected)
})

test('a connection that goes while the app asks for it the first time does not count as there', async () => {
  const isOnline = jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(true)
  // The saga runs synchronously up to its first wait, so it has subscribed when this call returns
  // and the event below is not missed. The store ends with false only if that event is applied
  // after the first answer.
  const task = runSaga(store, saga.subscribeToNetworkStatus)
  isOnline.mockReturnValue(false)
  window.dispatchEvent(new Event('offline'))
  await pause()
  expect(store.getState().networkInfo.connected).toBe(false)
  task.cancel()
})
