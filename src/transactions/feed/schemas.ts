import type { Schema } from 'src/api/checked'
import {
  hash,
  ifValid,
  longText,
  maybe,
  name,
  networkId,
  shortText,
  signedAmount,
  time,
  tokenId,
  webAddress,
} from 'src/api/schemas'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import type { FeedPage } from 'src/transactions/feed/types'
import {
  FeeType,
  type TokenTransaction,
  TokenTransactionTypeV2,
  TransactionStatus,
} from 'src/transactions/types'
import { Logger } from 'src/utils/Logger'
import type { NetworkId } from 'src/web3/networks'
import * as v from 'valibot'

const TAG = 'transactions/feed/schemas'
const Kind = TokenTransactionTypeV2

/** Entries that can't be read are left out, even all of them: a service may know newer kinds. */
const readable = <Output>(entry: Schema<Output>) =>
  v.pipe(
    v.array(v.fallback(v.optional(entry), undefined)),
    v.transform((entries) => {
      const good = entries.filter((each) => each !== undefined)
      if (good.length < entries.length)
        Logger.debug(TAG, `Left out ${entries.length - good.length} of ${entries.length}`)
      return good as Output[]
    })
  )
const orNone = <Output>(entry: Schema<Output>) => v.nullish(readable(entry), [])

const address = v.pipe(shortText, v.toLowerCase())
const amountFields = {
  tokenId,
  tokenAddress: ifValid(address),
  localAmount: ifValid(
    v.object({
      value: signedAmount,
      currencyCode: v.enum(LocalCurrencyCode),
      exchangeRate: v.fallback(signedAmount, ''),
    })
  ),
}
const amount = v.object({ ...amountFields, value: signedAmount })
/** Anybody can have a token tell that its owner sent nothing, to an address that looks like the last payee's. */
const moved = v.pipe(
  amount,
  v.check(({ value }) => Number(value) !== 0)
)
const exchange = { inAmount: amount, outAmount: amount }
/** What a swap brings may not be known yet. */
const swap = {
  inAmount: v.object({ ...amountFields, value: v.fallback(signedAmount, '') }),
  outAmount: amount,
}
const metadata = v.nullish(
  v.object({ title: ifValid(name), subtitle: ifValid(longText), image: ifValid(webAddress) }),
  {}
)
const text = v.fallback(longText, '')

const nft = v.object({
  tokenId: shortText,
  contractAddress: address,
  tokenUri: ifValid(longText),
  ownerAddress: ifValid(address),
  metadata: ifValid(
    v.looseObject({
      name: v.fallback(name, ''),
      description: text,
      image: text,
      animation_url: ifValid(longText),
      attributes: orNone(
        v.object({ trait_type: shortText, value: v.union([longText, v.number()]) })
      ),
    })
  ),
  media: orNone(v.object({ raw: longText, gateway: longText })),
})

const common = {
  networkId,
  transactionHash: hash,
  timestamp: time,
  status: v.enum(TransactionStatus),
  block: v.fallback(v.pipe(v.union([shortText, v.number()]), v.transform(String)), ''),
  fees: orNone(v.object({ type: v.enum(FeeType), amount })),
}
const kind = <const Kinds extends TokenTransactionTypeV2[], Fields extends v.ObjectEntries>(
  kinds: Kinds,
  fields: Fields
) => v.looseObject({ type: v.picklist(kinds), ...common, ...fields })
const appName = ifValid(name)
const providerId = shortText

const transaction: Schema<TokenTransaction> = v.union([
  kind([Kind.Sent, Kind.Received], { address, metadata, amount: moved }),
  kind([Kind.NftSent, Kind.NftReceived], { nfts: orNone(nft) }),
  kind([Kind.Exchange, Kind.SwapTransaction], { metadata, ...swap }),
  kind([Kind.CrossChainSwapTransaction], swap),
  kind([Kind.EarnDeposit, Kind.EarnWithdraw], { providerId, ...exchange }),
  kind([Kind.EarnSwapDeposit], {
    swap: v.object(exchange),
    deposit: v.object({ providerId, ...exchange }),
  }),
  kind([Kind.EarnClaimReward], { providerId, amount }),
  kind([Kind.Approval], { tokenId, approvedAmount: v.nullable(signedAmount) }),
  kind([Kind.Deposit], { appName, outAmount: amount, swap: maybe(v.object(exchange)) }),
  kind([Kind.Withdraw], { appName, inAmount: amount, swap: maybe(v.object(exchange)) }),
  kind([Kind.ClaimReward], { appName, amount }),
])

const pageInfo = maybe(
  v.object({
    startCursor: maybe(longText),
    endCursor: maybe(longText),
    hasNextPage: v.boolean(),
    hasPreviousPage: v.fallback(v.boolean(), false),
  })
)

export const feedPage: Schema<FeedPage> = v.object({
  transactions: readable(transaction),
  pageInfo,
})

/** The legacy feed's items don't name their network. */
export const feedPageOf = (network: NetworkId): Schema<FeedPage> =>
  v.object({
    transactions: readable(
      v.pipe(
        v.looseObject({}),
        v.transform((item): unknown => ({ ...item, networkId: network })),
        transaction
      )
    ),
    pageInfo,
  })
