/*
 * Answers for every FiatConnect provider in the catalogue: a wallet that has signed in links fiat
 * accounts, then turns a quote into a transfer. Each route goes through `signedIn`, which gives
 * the handlers a caller, and they use it to narrow accounts and quotes to that wallet at that
 * provider. A quote has to be in the map shared with the quotes service before a transfer can
 * start, and the transfer takes it out. The status of a transfer isn't stored but worked out from
 * the chain's history whenever it is told.
 */
import { randomUUID } from 'node:crypto'
import { type Address, parseUnits } from 'viem'
import { generatePrivateKey, privateKeyToAddress } from 'viem/accounts'
import { accountService } from '../api/account'
import { html } from '../html'
import { type Handler, Reply, type Request } from '../http'
import type { Service, World } from '../service'
import { FIELDS, type Provider, providers } from './catalogue'
import { kycService } from './kyc'
import { celoTokenOf, fiatConnectQuotesService, type Quote } from './quotes'
import { fiatConnectSessions } from './sessions'

interface Account {
  providerId: string
  address: string
  fiatAccountId: string
  fiatAccountSchema: keyof typeof FIELDS
  data: Record<string, string>
}

/**
 * Carries a full copy of the quote's terms, because the quote itself is deleted once the transfer
 * exists.
 */
interface Transfer extends Quote {
  transferId: string
  fiatAccountId: string
  transferAddress: Address
}

interface Caller {
  provider: Provider
  address: string
}

const refused = (status: number, error: string) => new Reply(status, { error })

/** As a provider tells of an account: without its number. */
const described = ({ fiatAccountId, fiatAccountSchema, data }: Account) => ({
  fiatAccountId,
  fiatAccountSchema,
  accountName: data.accountName,
  institutionName: data.institutionName,
  fiatAccountType: data.fiatAccountType!,
})

/** The FiatConnect providers: they link accounts, pay tokens in, and see those that are paid out. */
export function fiatConnectProviderService({ chains, histories, keep, use }: World) {
  // `keep` saves this very array, so it must be changed in place; a new array under this name
  // would not be saved.
  const accounts = keep<Account[]>('fiatAccounts', [])
  /** By wallet and idempotency key. */
  const transfers = keep('fiatConnectTransfers', new Map<string, Transfer>())
  const wallets = use(accountService)
  const sessions = use(fiatConnectSessions)
  const kyc = use(kycService)
  const { quotes } = use(fiatConnectQuotesService)

  // The order matters: `atProvider` refuses an unknown provider with 404, which makes the `!` on
  // the lookup below hold, and `admit` checks the API key before the session is asked for the
  // wallet.
  const signedIn =
    (handle: (caller: Caller, request: Request) => unknown): Handler =>
    (request) => {
      const session = sessions.atProvider(request.params.provider)
      session.admit(request)
      const provider = providers.find(({ id }) => id === request.params.provider)!
      return handle({ provider, address: session.signedIn(request) }, request)
    }

  // Fits accounts and quotes alike, as both carry these two fields. The comparison is exact, and
  // quotes hold their address in lower case, so the caller's address must have the same form.
  const isOf =
    ({ provider, address }: Caller) =>
    (thing: { providerId: string; address: string }) =>
      thing.providerId === provider.id && thing.address === address

  function addAccount(caller: Caller, { json }: Request) {
    const { fiatAccountSchema, data } = json<Pick<Account, 'fiatAccountSchema' | 'data'>>()
    // The schema name comes from the request body, so it may be none of the known ones; the cast
    // makes the compiler demand the check below.
    const fields = FIELDS[fiatAccountSchema] as string[] | undefined
    const common = ['institutionName', 'accountName', 'fiatAccountType']
    // An empty value counts as missing, just like an absent field or absent `data`.
    if (!fields || [...common, ...fields].some((field) => !data?.[field])) {
      return refused(400, 'InvalidSchema')
    }
    // The fields of the new account's schema decide, so the same details under another account
    // name are still refused with 409.
    const isSame = (other: Account) => fields.every((field) => other.data[field] === data[field])
    if (accounts.filter(isOf(caller)).some(isSame)) return refused(409, 'ResourceExists')
    const account = {
      providerId: caller.provider.id,
      address: caller.address,
      fiatAccountId: randomUUID(),
      fiatAccountSchema,
      data,
    }
    accounts.push(account)
    return described(account)
  }

  async function startTransfer(caller: Caller, { json, headers, params }: Request) {
    const { provider, address } = caller
    if (!headers['idempotency-key']) return refused(400, 'InvalidParameters')
    // Provider and wallet are part of the key, so two wallets may send the same idempotency key
    // without getting each other's transfer.
    const key = `${provider.id} ${address} ${headers['idempotency-key']}`
    // This has to come before the quote is looked up: a repeated request finds its quote gone and
    // would get `InvalidQuote` instead of the first transfer with its present status.
    const earlier = transfers.get(key)
    if (earlier) return told(earlier)

    const { quoteId, fiatAccountId } = json<{ quoteId: string; fiatAccountId: string }>()
    const quote = quotes.get(quoteId)
    const account = accounts.filter(isOf(caller)).find((it) => it.fiatAccountId === fiatAccountId)
    // The quote must be for the direction named in the path, and one that expires at this very
    // millisecond is already too old.
    const holds = quote && quote.direction === params.direction && quote.expiresAt > Date.now()
    if (!holds || !isOf(caller)(quote)) return refused(400, 'InvalidQuote')
    // Also refuses an account that is unknown or another wallet's: it was not found above, and
    // `undefined` never equals the quote's schema.
    if (account?.fiatAccountSchema !== quote.schema) return refused(400, 'InvalidFiatAccount')
    const { kycSchema } = provider
    if (kycSchema && kyc.statusOf(provider.id, address, kycSchema) !== 'KycApproved') {
      return refused(400, 'TransferNotAllowed')
    }

    // An address for each transfer, by which the provider knows what a payment is for.
    const transferAddress = privateKeyToAddress(generatePrivateKey())
    const transfer = { ...quote, transferId: randomUUID(), fiatAccountId, transferAddress }
    // Nothing is awaited between reading the quote and this line, so two requests at once can't
    // both spend it. Keep any new `await` below `transfers.set`.
    quotes.delete(quoteId)
    transfers.set(key, transfer)
    // Paying in sends the tokens to the wallet before the answer goes out. Paying out moves
    // nothing here, since the user has to send tokens to `transferAddress`.
    if (quote.direction === 'in') {
      const token = celoTokenOf(quote.cryptoType)!
      await chains['celo-alfajores'].fund(quote.address, [{ token, amount: quote.cryptoAmount }])
    }
    return told(transfer)
  }

  async function isPaid({ direction, cryptoType, cryptoAmount, transferAddress }: Transfer) {
    if (direction === 'in') return true
    const token = celoTokenOf(cryptoType)!
    // Adds up what successful transactions moved to the transfer's own address, in the token's
    // smallest unit. Other tokens count as 0, and part payments add up: for a quote of 10,
    // payments of 4 and 6 complete it, while 4 alone leaves it waiting. Paying too much completes
    // it as well.
    const received = (await histories['celo-alfajores'].all())
      .flatMap(({ succeeded, movements }) => (succeeded ? movements : []))
      .filter(({ to }) => to.toLowerCase() === transferAddress.toLowerCase())
      .reduce((sum, moved) => sum + (moved.token.symbol === cryptoType ? moved.units : 0n), 0n)
    return received >= parseUnits(cryptoAmount, token.decimals)
  }

  // Reads the chain anew on each call, so the same transfer can turn from waiting to complete
  // between two answers without being written to.
  const told = async (transfer: Transfer) => ({
    transferId: transfer.transferId,
    transferAddress: transfer.transferAddress,
    transferStatus: (await isPaid(transfer))
      ? 'TransferComplete'
      : 'TransferReadyForUserToSendCryptoFunds',
  })

  /** Every transfer as it stands now, or those of one wallet. */
  const listTransfers = (address?: string) =>
    Promise.all(
      [...transfers.values()]
        .filter((transfer) => !address || transfer.address === address.toLowerCase())
        .map(async (transfer) => ({ ...transfer, ...(await told(transfer)) }))
    )

  const service: Service = {
    routes: {
      'GET /fiatconnect/:provider/accounts': signedIn((caller) => {
        // Groups the accounts by their type, as in two bank accounts under one key; a wallet
        // without accounts gets an empty object.
        const byType: Record<string, unknown[]> = {}
        for (const account of accounts.filter(isOf(caller)).map(described)) {
          byType[account.fiatAccountType] = [...(byType[account.fiatAccountType] ?? []), account]
        }
        return byType
      }),
      'POST /fiatconnect/:provider/accounts': signedIn(addAccount),
      'POST /fiatconnect/:provider/transfer/:direction': signedIn(startTransfer),
    },
    section: {
      title: 'Bank and mobile money',
      body: async () => html`
        <p>Harbor Bank checks identities. It asks for an IBAN in Europe, an IFSC in India, a PIX key in
        Brazil and an account number elsewhere. Pocket Money serves phones outside Europe.</p>
        <form action="/test/quoteLifetime">
          ${wallets.addressField()}
          <label>Quotes last, in seconds <input name="seconds" value="600" size="6" inputmode="numeric" required></label>
          <button>Change</button>
        </form>
        <ul>${(await listTransfers()).map(
          (it) =>
            html`<li>${it.cryptoAmount} ${it.cryptoType} ${it.direction} for ${it.fiatAmount} ${it.fiatType}: ${
              it.transferStatus === 'TransferComplete' ? 'paid' : 'waits for the tokens'
            }</li>`
        )}</ul>`,
    },
  }
  return { ...service, accounts, listTransfers }
}
