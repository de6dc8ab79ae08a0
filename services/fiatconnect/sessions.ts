import { siweServer } from '../api/siwe'
import { Refusal } from '../http'
import type { Context, Service } from '../service'
import { providers } from './catalogue'

const sessionAt = (path: string, cookie: string) => ({
  cookie,
  clockPath: `${path}/clock`,
  loginPath: `${path}/auth/login`,
  sessionDurationMs: 4 * 3_600_000,
})

/** Signing in at the KYC backend and at each provider. */
export function fiatConnectSessions(context: Context) {
  const backend = siweServer(context, sessionAt('/liquidity', 'liquidity'))
  const atProviders = new Map(
    providers.map(({ id, apiKey }) => {
      const admit: Parameters<typeof siweServer>[1]['admit'] = ({ headers }) => {
        if (headers.authorization !== (apiKey && `Bearer ${apiKey}`)) {
          throw new Refusal(401, 'Wrong API key')
        }
      }
      // The app hands this cookie on to the KYC backend, so it must be able to read it.
      const options = { ...sessionAt(`/fiatconnect/${id}`, id), isReadable: true, admit }
      return [id, { ...siweServer(context, options), admit }]
    })
  )
  const service: Service = {
    routes: Object.assign({}, ...[backend, ...atProviders.values()].map(({ routes }) => routes)),
  }
  return {
    ...service,
    backend,
    atProvider(id = '') {
      const session = atProviders.get(id)
      if (!session) throw new Refusal(404, 'No such provider')
      return session
    },
  }
}
