import { ApiError, isVerdict } from 'src/api/ApiError'
import type { Schema } from 'src/api/checked'
import type { RequestOptions } from 'src/api/request'
import type { SiweSession } from 'src/api/SiweSession'
import { address, listOf, recordOf, shortText } from 'src/api/schemas'
import { FIATCONNECT_NETWORK } from 'src/config'
import { FiatConnectClientError } from 'src/fiatconnect/errors'
import { createWalletSession } from 'src/fiatconnect/walletSession'
import { ensureError } from 'src/utils/ensureError'
import * as v from 'valibot'

const CHAIN_IDS = { Mainnet: 42220, Alfajores: 44787 }

const account = v.object({
  fiatAccountId: shortText,
  accountName: shortText,
  institutionName: shortText,
  fiatAccountType: shortText,
  fiatAccountSchema: shortText,
})
const accountsByType = recordOf(listOf(account, 'fiat account'), 'fiat account type')
const transfer = { transferId: shortText, transferStatus: shortText }

interface TransferRequest {
  /** The provider takes a request whose key it has seen for the same transfer. */
  idempotencyKey: string
  data: { quoteId: string; fiatAccountId: string }
}

/** Only a code is taken: a refusal in free words may repeat the account's number. */
const refusal = v.object({ error: v.pipe(v.string(), v.regex(/^[A-Za-z]{1,64}$/)) })

/** What a gateway says in the provider's place is a page, or JSON that names the status once more. */
const STATUS_NAMES =
  /^(BadRequest|Unauthorized|Forbidden|NotFound|MethodNotAllowed|Conflict|Gone)$/i

function readRefusal(body: string) {
  try {
    const { error } = v.parse(refusal, JSON.parse(body))
    return STATUS_NAMES.test(error) ? undefined : error
  } catch {
    return undefined
  }
}

function toClientError(thrown: unknown, apiKey?: string) {
  if (thrown instanceof ApiError) {
    const code = readRefusal(thrown.body)
    if (code) {
      return new FiatConnectClientError('FiatConnect API Error', code, isVerdict(thrown.status))
    }
    if (thrown.kind === 'timeout') return new FiatConnectClientError('AbortError')
    if (thrown.kind === 'badReply') {
      return new FiatConnectClientError(`Error validating object with schema. ${thrown.message}`)
    }
  }
  // A refused login comes with the provider's own words.
  const { message } = ensureError(thrown)
  return new FiatConnectClientError(apiKey ? message.replaceAll(apiKey, '<API key>') : message)
}

/** Speaks the FiatConnect protocol with one provider. Its requests fail with a `FiatConnectClientError`. */
class FiatConnectClient {
  constructor(
    readonly session: SiweSession,
    readonly url: string,
    readonly apiKey?: string
  ) {}

  /** Each request does so too, but then a failed login can't be told from a lost answer. */
  async signIn() {
    try {
      if (!this.session.isLoggedIn()) await this.session.login()
    } catch (error) {
      throw toClientError(error, this.apiKey)
    }
  }

  getFiatAccounts() {
    return this.ask('/accounts', accountsByType)
  }

  addFiatAccount(json: { fiatAccountSchema: string; data: Record<string, string> }) {
    return this.ask('/accounts', account, { json })
  }

  transferIn(request: TransferRequest) {
    return this.transfer('/transfer/in', request, shortText)
  }

  /** The provider then waits for the tokens at `transferAddress`. */
  transferOut(request: TransferRequest) {
    return this.transfer('/transfer/out', request, address)
  }

  private async transfer(
    path: string,
    { idempotencyKey, data }: TransferRequest,
    transferAddress: Schema<string>
  ) {
    const reply = await this.ask(path, v.object({ ...transfer, transferAddress }), {
      headers: { 'Idempotency-Key': idempotencyKey },
      json: data,
    })
    const { transferStatus } = reply
    // Such as "TransferAmlFailed": the provider has looked at the order and won't carry it out.
    if (transferStatus.endsWith('Failed')) {
      throw new FiatConnectClientError('The provider refused the transfer', transferStatus, true)
    }
    return reply
  }

  private async ask<Reply>(path: string, reply: Schema<Reply>, options?: RequestOptions) {
    try {
      return await this.session.request(this.url + path, { ...options, reply })
    } catch (error) {
      throw toClientError(error, this.apiKey)
    }
  }
}

const clients = new Map<string, FiatConnectClient>()

/** The same client, and so the same session, for as long as the provider's address and key stay. */
export async function getFiatConnectClient(providerId: string, url: string, apiKey?: string) {
  const known = clients.get(providerId)
  if (known?.url === url && known.apiKey === apiKey) return known
  const session = await createWalletSession(url, {
    chainId: CHAIN_IDS[FIATCONNECT_NETWORK],
    headers: apiKey ? { Authorization: `Bearer ${apiKey}` } : undefined,
  })
  const client = new FiatConnectClient(session, url, apiKey)
  clients.set(providerId, client)
  return client
}
