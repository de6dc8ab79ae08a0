import { accountService } from '../api/account'
import { html } from '../html'
import { Refusal, Reply, type Request } from '../http'
import type { Service, World } from '../service'
import { personaService } from '../vendors/persona'
import { fiatConnectSessions } from './sessions'

/** In ms; shorter than the app waits after it has linked an account. */
const REVIEW_TIME = 2000

const OUTCOMES = {
  KycApproved: 'approve',
  KycPending: 'take their time',
  KycDenied: 'deny',
  KycExpired: 'let it expire',
}

/** The maker's backend that takes a verified identity from Persona to a provider, and the verdict. */
export function kycService({ keep, use }: World) {
  const account = use(accountService)
  const sessions = use(fiatConnectSessions)
  const persona = use(personaService).statuses
  const postedAt = keep('kycPostedAt', new Map<string, number>())
  const outcomes = keep('kycOutcomes', new Map<string, string>())

  const keyOf = (...parts: [providerId: string, address: string, kycSchema: string]) => parts.join()

  function statusOf(providerId: string, address: string, kycSchema: string) {
    const since = postedAt.get(keyOf(providerId, address, kycSchema))
    if (since === undefined) return 'KycNotCreated'
    return (
      outcomes.get(address) ?? (Date.now() < since + REVIEW_TIME ? 'KycPending' : 'KycApproved')
    )
  }

  /** The wallet that asks, which has to be signed in both here and at the provider. */
  function walletOf(request: Request) {
    const address = sessions.backend.signedIn(request)
    const cookies = JSON.parse(String(request.headers['fiatconnect-provider-cookie'] ?? '{}'))
    if (sessions.atProvider(request.params.provider).ownerOf(cookies) !== address) {
      throw new Refusal(401, 'Not signed in at the provider')
    }
    return address
  }

  const service: Service = {
    routes: {
      'POST /liquidity/persona/account/create': (request) => {
        const address = sessions.backend.signedIn(request)
        if (request.json<{ accountAddress?: string }>().accountAddress?.toLowerCase() !== address) {
          throw new Refusal(403, "Somebody else's address")
        }
        if (persona.has(address)) throw new Refusal(409, 'The account exists')
        persona.set(address, 'created')
        return new Reply(201)
      },
      'GET /liquidity/fiatconnect/kyc/:provider': (request) => {
        const address = walletOf(request)
        const schemas = request.query.get('kycSchemas')?.split(',') ?? []
        return {
          kycStatus: Object.fromEntries(
            schemas.map((schema) => [schema, statusOf(request.params.provider!, address, schema)])
          ),
          persona: persona.get(address) ?? 'not-created',
        }
      },
      'POST /liquidity/fiatconnect/kyc/:provider/:schema': (request) => {
        const address = walletOf(request)
        const key = keyOf(request.params.provider!, address, request.params.schema!)
        if (!['approved', 'completed'].includes(persona.get(address) ?? '')) {
          throw new Refusal(400, 'Persona has not verified this person')
        }
        if (postedAt.has(key)) throw new Refusal(409, 'The provider has it already')
        postedAt.set(key, Date.now())
        return new Reply(200)
      },
      'DELETE /liquidity/fiatconnect/kyc/:provider/:schema': (request) => {
        const key = keyOf(request.params.provider!, walletOf(request), request.params.schema!)
        return new Reply(postedAt.delete(key) ? 200 : 404)
      },
      'POST /test/kyc': ({ json }) => {
        const wish = json<{ address: string; outcome?: string; persona?: string }>()
        const address = wish.address.toLowerCase()
        if (wish.outcome && !(wish.outcome in OUTCOMES)) throw new Refusal(400, 'No such outcome')
        if (wish.outcome) outcomes.set(address, wish.outcome)
        if (wish.persona) persona.set(address, wish.persona)
        return { message: 'That holds from now on.' }
      },
    },
    section: {
      title: 'Identity checks',
      body: () => html`
        <p>A provider approves within seconds, unless you say otherwise.</p>
        <form action="/test/kyc">
          ${account.addressField()}
          <label>Providers <select name="outcome">${Object.entries(OUTCOMES).map(
            ([outcome, words]) => html`<option value="${outcome}">${words}</option>`
          )}</select></label>
          <button>Decide</button>
        </form>`,
    },
  }
  return { ...service, statusOf }
}
