/*
 * Signs a user in by e-mail address alone and issues RS256 tokens for them. The authorize form
 * carries the app's request through the browser, posting it stores that request under a one-time
 * code, and the token route trades the code and the PKCE verifier for an ID token. Other services
 * can skip these steps with `idTokenFor`, or check a token with `subjectOf`. Both use the one kept
 * signing key, so a token holds just as long as that key stays.
 */
import { createHash, generateKeyPairSync, randomUUID, sign, verify } from 'node:crypto'
import { Html, html, page } from '../html'
import { Refusal, type Routes } from '../http'
import { keys } from '../keys'
import type { World } from '../service'

const TOKEN_LIFE_SECONDS = 60 * 60
const providers: Record<string, string | undefined> = { 'google-oauth2': 'Google', apple: 'Apple' }

/**
 * Also the PKCE transform S256: the challenge is this hash of the verifier, in base64url without
 * padding.
 */
const sha256 = (text: string) => createHash('sha256').update(text).digest('base64url')
const encoded = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url')
/**
 * Whole seconds, the unit of `iat` and `exp` in a JWT.
 */
const now = () => Math.floor(Date.now() / 1000)

/** What the app asks for. The form hands it on, together with the e-mail address. */
function readWish(fields: URLSearchParams) {
  const wish = Object.fromEntries(fields)
  if (wish.client_id !== keys.signInClient) throw new Refusal(403, 'Unknown client')
  if (!providers[wish.connection!]) throw new Refusal(400, 'Unknown connection')
  // A missing `redirect_uri` fails here as well. The posted form relies on this check, as `new
  // URL` would throw later.
  if (!wish.code_challenge || !URL.canParse(wish.redirect_uri!)) {
    throw new Refusal(400, 'A challenge and a way back are needed')
  }
  return wish
}

/** Auth0's hosted sign-in, by authorization code with PKCE. It believes whoever names an address. */
export function signInService({ keep }: World) {
  const grants = keep('signInGrants', new Map<string, Record<string, string>>())
  // An object rather than a bare string, so that `signingKey` can fill in the key later.
  const kept = keep('signInKey', { privateKey: '' })
  /** Made when first needed, which takes a while. */
  const signingKey = () =>
    (kept.privateKey ||= generateKeyPairSync('rsa', { modulusLength: 2048 })
      .privateKey.export({ type: 'pkcs8', format: 'pem' })
      .toString())

  function idTokenFor(email: string, connection: string, claims: object = {}) {
    const address = email.trim().toLowerCase()
    const sub = `${connection}|${sha256(address).slice(0, 21)}`
    const times = { iat: now(), exp: now() + TOKEN_LIFE_SECONDS }
    // The claims come last, so a caller can override any field, even `exp`.
    const payload = { aud: keys.signInClient, sub, email: address, ...times, ...claims }
    const signed = `${encoded({ alg: 'RS256', typ: 'JWT' })}.${encoded(payload)}`
    return `${signed}.${sign('sha256', Buffer.from(signed), signingKey()).toString('base64url')}`
  }

  /** Whom a token of this service names, as long as it holds. */
  function subjectOf(idToken: string): string | undefined {
    const [header, payload = '', signature = ''] = idToken.split('.')
    const signed = Buffer.from(`${header}.${payload}`)
    // Checked before the payload is parsed, so that JSON which was not signed here is never read.
    if (!verify('sha256', signed, signingKey(), Buffer.from(signature, 'base64url'))) return
    const { sub, exp } = JSON.parse(Buffer.from(payload, 'base64url').toString())
    // The token has ended once `exp` is reached: one issued at second 1000 holds through 4599 and
    // not at 4600.
    return exp > now() ? sub : undefined
  }

  return {
    idTokenFor,
    subjectOf,
    gates: { show_apple_in_cab: true },
    routes: {
      'GET /authorize': ({ query }) => {
        const wish = readWish(query)
        const hidden = Object.entries(wish).map(
          ([name, value]) => html`<input type="hidden" name="${name}" value="${value}">`
        )
        return page(
          `Sign in with ${providers[wish.connection!]}`,
          html`<p>A local stand-in: any address will do, and the same one is the same person.</p>
            <form method="post" action="/authorize">${hidden}
              <label>E-mail address<input name="email" type="email" required autofocus></label>
              <button>Sign in</button>
            </form>`
        )
      },

      'POST /authorize': ({ text }) => {
        // Checked again, because the hidden fields come back from the browser and may differ from
        // what the form was given.
        const wish = readWish(new URLSearchParams(text))
        if (!wish.email) throw new Refusal(400, 'No e-mail address')
        const code = randomUUID()
        grants.set(code, wish)
        // Any other mode gets the code and state as JSON, without a redirect.
        if (wish.response_mode !== 'web_message') return { code, state: wish.state }
        const message = { type: 'authorization_response', response: { code, state: wish.state } }
        // The second argument is the target origin: the browser delivers the message only if the
        // opener is on the origin of `redirect_uri`.
        const args = JSON.stringify([message, new URL(wish.redirect_uri!).origin])
        const script = `<script>opener.postMessage(...${args.replaceAll('<', '\\u003c')})</script>`
        return page('Signed in', new Html(script))
      },

      'POST /oauth/token': ({ text, origin }) => {
        const given = Object.fromEntries(new URLSearchParams(text))
        const grant = grants.get(given.code!)
        // Removed before the check, so a code is good for one try, even one with the wrong
        // verifier.
        grants.delete(given.code!)
        if (!grant || grant.code_challenge !== sha256(given.code_verifier ?? '')) {
          throw new Refusal(403, 'The code is unknown, or not yours')
        }
        // The nonce of the first request returns in the token, which lets the app match the two.
        const claims = { iss: `${origin}/`, nonce: grant.nonce }
        return {
          id_token: idTokenFor(grant.email!, grant.connection!, claims),
          access_token: randomUUID(),
          token_type: 'Bearer',
          expires_in: TOKEN_LIFE_SECONDS,
        }
      },
    } satisfies Routes,
  }
}
