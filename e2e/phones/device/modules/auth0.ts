import { createHash, randomUUID } from 'node:crypto'
import { URLSearchParams } from 'node:url'
import { commands, node, setup } from '../link'
import { fail, nativeModule, promised } from '../native'

let client: { clientId: string; domain: string } | undefined
let email: string | undefined

/** Who signs in on the next hosted page. Without that, the user closes it. */
commands.signInAs = (address: string) => {
  email = address
}

async function post(path: string, fields: Record<string, string>) {
  const body = new URLSearchParams({ client_id: client!.clientId, ...fields }).toString()
  // The real one speaks https alone.
  const answer = await node.fetch(`http://${client!.domain}${path}`, { method: 'POST', body })
  if (!answer.ok) fail(await answer.text(), 'access_denied')
  return answer.json()
}

nativeModule(
  'A0Auth0',
  promised({
    getBundleIdentifier: () => setup.settings.APP_BUNDLE_ID,
    hasValidAuth0InstanceWithConfiguration: () => !!client,
    initializeAuth0WithConfiguration(clientId: string, domain: string) {
      client = { clientId, domain }
    },
    async webAuth(...[, redirectUri, , , , scope, connection]: string[]) {
      const address = email ?? fail('User cancelled the Auth', 'a0.session.user_cancelled')
      email = undefined
      const verifier = randomUUID()
      const { code } = await post('/authorize', {
        email: address,
        connection: connection!,
        redirect_uri: redirectUri!,
        code_challenge: createHash('sha256').update(verifier).digest('base64url'),
      })
      const tokens = await post('/oauth/token', { code, code_verifier: verifier })
      return {
        idToken: tokens.id_token,
        accessToken: tokens.access_token,
        tokenType: tokens.token_type,
        expiresAt: Math.floor(Date.now() / 1000) + tokens.expires_in,
        scope,
      }
    },
  })
)
