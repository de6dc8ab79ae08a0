import { buildSetting } from 'src/buildSettings'
import { FETCH_TIMEOUT_DURATION } from 'src/config'
import { keyValueStore } from 'src/platform/keyValueStore'

// The browser's nameless user, over the service's HTTP interface. Phones leave this to the SDK.

const STORED_UNDER = 'firebaseRefreshToken'

let session: { idToken: string; expiresAt: number } | undefined

const post = (service: string, path: string, body: object) =>
  fetch(
    `${buildSetting('FIREBASE_API_URL') ?? `https://${service}.googleapis.com`}/v1/${path}` +
      `?key=${buildSetting('FIREBASE_API_KEY')}`,
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
      signal: AbortSignal.timeout(FETCH_TIMEOUT_DURATION),
    }
  )

/** Signs in as the user of the last run, or as a new one, and gives the user's id. */
export async function startSession(): Promise<string | undefined> {
  const refresh_token = await keyValueStore.get(STORED_UNDER)
  let response =
    refresh_token &&
    (await post('securetoken', 'token', { grant_type: 'refresh_token', refresh_token }))
  // 400: the service no longer knows that user.
  if (!response || response.status === 400) {
    response = await post('identitytoolkit', 'accounts:signUp', { returnSecureToken: true })
  }
  if (!response.ok) {
    throw new Error(`The sign-in answered ${response.status}`)
  }
  // The two calls spell the same fields differently.
  const reply: Record<string, string | undefined> = await response.json()
  session = {
    idToken: reply.idToken ?? reply.id_token ?? '',
    expiresAt: Date.now() + Number(reply.expiresIn ?? reply.expires_in) * 1000,
  }
  await keyValueStore.set(STORED_UNDER, reply.refreshToken ?? reply.refresh_token ?? '')
  return reply.localId ?? reply.user_id
}

export async function endSession() {
  session = undefined
  await keyValueStore.set(STORED_UNDER, '')
}

/** The session's token until it runs out. With an old one the database refuses even what everybody may read. */
export const currentIdToken = () =>
  session && session.expiresAt > Date.now() ? session.idToken : undefined
