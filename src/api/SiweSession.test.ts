/*
 * Runs `SiweSession` against a real HTTP server on localhost whose routes come from `siweServer`.
 * `open` makes a session for a fresh random key and records each message it signs, so the length
 * of `signed` counts the logins. `askWho` requests `/me`, which logs in first when no session is
 * live and returns the address the server finds for the cookie. Where a test needs a special
 * answer, it sets one with `overrideNext` before the session asks.
 */
import { siweServer } from 'services/api/siwe'
import { HttpServer, Refusal } from 'services/http'
import { Keeper } from 'services/keeper'
import { type SiweConfig, SiweSession } from 'src/api/SiweSession'
import * as v from 'valibot'
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts'
import { parseSiweMessage } from 'viem/siwe'

const DURATION = 300_000
const HOUR = 3_600_000

const siwe = siweServer(new Keeper(), {
  cookie: 'shop',
  clockPath: '/clock',
  loginPath: '/login',
  sessionDurationMs: DURATION,
  isReadable: true,
  admit({ headers }) {
    if (headers.authorization !== 'Bearer key') throw new Refusal(403, 'No key')
  },
})
const server = new HttpServer({
  ...siwe.routes,
  'GET /me': (request) => ({ address: siwe.signedIn(request) }),
})
let origin: string
beforeAll(async () => {
  // Port 0 lets the system choose a free port, so `origin` is known only now. `open` reads it and
  // must be called inside a test.
  origin = `http://localhost:${await server.listen(0)}`
})
afterAll(() => server.close())
afterEach(() => jest.useRealTimers())

/** Timers stay real. */
function stopClockAt(now: number) {
  // `Date` stands still until a test moves it, while the HTTP exchange and the time limit of
  // `request` still get the real timers they need.
  jest.useFakeTimers({
    now,
    doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate', 'setTimeout', 'clearTimeout'],
  })
}

/**
 * `config` is spread last and wins over the defaults, but `sign` keeps using the generated key,
 * even when another `accountAddress` is given.
 */
function open(config: Partial<SiweConfig> = {}) {
  const account = privateKeyToAccount(generatePrivateKey())
  const address = account.address.toLowerCase()
  const signed: string[] = []
  const session = new SiweSession({
    accountAddress: address,
    chainId: 44787,
    sessionDurationMs: DURATION,
    loginUrl: `${origin}/login`,
    clockUrl: `${origin}/clock`,
    timeout: 15_000,
    headers: { Authorization: 'Bearer key' },
    sign(message) {
      signed.push(message)
      return account.signMessage({ message })
    },
    ...config,
  })
  const askWho = () => session.request(`${origin}/me`, { reply: v.object({ address: v.string() }) })
  return { session, account, address, signed, askWho }
}

test('requests share one login, whose cookie can be handed on', async () => {
  const { session, account, address, signed, askWho } = open()
  expect([await askWho(), await askWho()]).toEqual([{ address }, { address }])
  // `toMatchObject` also compares the length of a list, so a second login would fail here.
  expect(signed.map(parseSiweMessage)).toMatchObject([
    { address: account.address, domain: 'localhost', statement: 'Sign in with Ethereum' },
  ])
  const { shop } = await session.getCookies()
  expect(siwe.ownerOf({ shop })).toBe(address)
  // The cookie holds the address as plain text. Putting another account's address in must cost it
  // its validity.
  expect(siwe.ownerOf({ shop: shop!.replace(address, open().address) })).toBeUndefined()
})

// `lead` is how far the server is ahead of the device. The two writers cover both forms that the
// clock's schema takes, a number and a date as text.
test.each([
  ['behind', HOUR, (time: number) => time],
  ['ahead', -HOUR, (time: number) => new Date(time).toISOString()],
])("a device whose clock is %s signs the server's time", async (_, lead, written) => {
  const now = Date.now()
  stopClockAt(now)
  const { session, signed } = open()
  // With the clock stopped the round trip takes 0 ms, so `serverLead` gives exactly `lead`: (lead
  // + lead) / 2 - 0.
  server.overrideNext('/clock', { body: { time: written(now + lead) } })
  server.overrideNext('/login', { status: 200 })
  await session.login()
  expect(parseSiweMessage(signed[0]!)).toMatchObject({
    issuedAt: new Date(now + lead),
    expirationTime: new Date(now + lead + DURATION),
  })

  // The session lasts as long as on the server.
  jest.setSystemTime(now + DURATION - 1)
  // `endsAt` is `now + DURATION` by the device's clock, without `lead`. The comparison is strict,
  // so the session is over at that very millisecond.
  expect(session.isLoggedIn()).toBe(true)
  jest.setSystemTime(now + DURATION)
  await session.request(`${origin}/me`)
  expect(signed).toHaveLength(2)
})

test.each([{ status: 503 }, { body: '<html>' }, { body: { time: 'soon' } }, { body: {} }])(
  "the device's time serves when the clock answers %j",
  async (answer) => {
    const { address, askWho } = open()
    server.overrideNext('/clock', answer)
    expect(await askWho()).toEqual({ address })
  }
)

// The server takes `DURATION` itself, so one millisecond more is the least that is too long.
test.each([
  [{ chainId: 1 }, 'Wrong chain'],
  [{ sessionDurationMs: DURATION + 1 }, 'The session is too long'],
  [{ accountAddress: `0x${'1'.repeat(40)}` }, 'Wrong signature'],
])('a login with %j is refused, and the request is not made', async (config, text) => {
  const { session, askWho } = open(config)
  // If the request went through, `error` would be the reply, and the missing message would fail
  // the next check.
  const error = await askWho().catch((thrown) => thrown)
  expect(error.message).toBe(`Received error response on login: ${text}`)
  expect(error.status).toBeUndefined()
  expect(session.isLoggedIn()).toBe(false)
})
