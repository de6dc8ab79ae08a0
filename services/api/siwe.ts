import { createHmac } from 'node:crypto'
import { type Hex, verifyMessage } from 'viem'
import { parseSiweMessage } from 'viem/siwe'
import { Refusal, Reply, type Request, type Routes } from '../http'
import type { Context } from '../service'
import { networks } from '../tokens'

interface Options {
  /** The cookie's name. All stand-ins share one host, so each needs its own. */
  cookie: string
  clockPath: string
  loginPath: string
  /** The longest session that a message may ask for. */
  sessionDurationMs: number
  /** Lets the app's page read the cookie. */
  isReadable?: boolean
  /** Throws for a request that the clock and the login don't answer, as one without an API key. */
  admit?: (request: Request) => void
}

/** The server's side of Sign-In with Ethereum, for any stand-in that has sessions. */
export function siweServer({ keep }: Pick<Context, 'keep'>, options: Options) {
  const { cookie, clockPath, loginPath, sessionDurationMs, isReadable, admit } = options
  const usedNonces = keep(`nonces-${cookie}`, new Set<string>())
  // The cookie proves itself, so a session outlasts a restart.
  const seal = (session: string) =>
    `${session}.${createHmac('sha256', `local ${cookie}`).update(session).digest('hex')}`

  async function login(request: Request) {
    admit?.(request)
    const { message = '', signature } = request.json<{ message?: string; signature: Hex }>()
    const { address, domain, uri, chainId, nonce, issuedAt, expirationTime } =
      parseSiweMessage(message)
    if (!address || !nonce || !issuedAt || !expirationTime) return new Reply(400, 'Bad message')

    const isSigned = await verifyMessage({ address, message, signature }).catch(() => false)
    const [from, to, now] = [issuedAt.getTime(), expirationTime.getTime(), Date.now()]
    const demands = {
      'Wrong signature': isSigned,
      'Wrong domain': domain === new URL(request.origin).hostname,
      'Wrong URI': uri === request.origin + loginPath,
      'Wrong chain': chainId === networks['celo-alfajores'].chainId,
      'The nonce was used before': !usedNonces.has(nonce),
      'Issued in the future': from <= now,
      'The message has expired': to > now,
      'The session is too long': to - from <= sessionDurationMs,
    }
    const [fault] = Object.entries(demands).find(([, isMet]) => !isMet) ?? []
    if (fault) return new Reply(401, fault)

    usedNonces.add(nonce)
    const value = seal(`${address.toLowerCase()}.${to}`)
    const flags = `Path=/; SameSite=Lax${isReadable ? '' : '; HttpOnly'}`
    return new Reply(200, '', { 'set-cookie': `${cookie}=${value}; ${flags}` })
  }

  /** Whose live session these cookies hold, in lower case. */
  function ownerOf(cookies: Record<string, string | undefined>): string | undefined {
    const [address, end] = String(cookies[cookie]).split('.')
    const holds = cookies[cookie] === seal(`${address}.${end}`) && Number(end) > Date.now()
    return holds ? address : undefined
  }

  const routes: Routes = {
    [`GET ${clockPath}`]: (request) => {
      admit?.(request)
      return { time: new Date().toISOString() }
    },
    [`POST ${loginPath}`]: login,
  }
  return {
    routes,
    ownerOf,
    /** The address that asks, in lower case; anybody without a session is refused. */
    signedIn({ headers }: Request): string {
      const pairs = (headers.cookie ?? '').split(/; */).map((pair) => pair.split('='))
      const address = ownerOf(Object.fromEntries(pairs))
      if (!address) throw new Refusal(401, 'Not signed in')
      return address
    },
  }
}
