import type { Schema } from 'src/api/checked'
import {
  address,
  amount,
  anyRecord,
  dateText,
  decimals,
  hex,
  ifValid,
  longText,
  maybe,
  name,
  networkId,
  shortText,
  signedAmount,
  tokenId,
  units,
  webAddress,
} from 'src/api/schemas'
import type {
  EarnDataProps,
  Position,
  PositionToken,
  RawShortcutTransaction,
  Shortcut,
  SwapTransaction,
} from 'src/positions/types'
import { hasAddressOfId } from 'src/web3/getTokenId'
import * as v from 'valibot'

// Positions and shortcuts keep the fields that the app doesn't know.

const flag = maybe(v.boolean())
const percentage = v.pipe(v.number(), v.minValue(-1e12), v.maxValue(1e12))
/** What the service has no price for is worth "0". */
const price = v.nullish(amount, '0')

const share = { tokenId, symbol: name, decimals, balance: signedAmount, priceUsd: price }

const token: Schema<PositionToken> = v.pipe(
  v.looseObject({
    ...share,
    type: shortText,
    networkId,
    address: v.nullish(address, null),
    category: maybe(shortText),
    tokens: maybe(v.array(v.lazy(() => token))),
  }),
  v.check((token) => hasAddressOfId(token))
)

const dataProps: Schema<EarnDataProps> = v.looseObject({
  depositTokenId: tokenId,
  withdrawTokenId: tokenId,
  rewardsPositionIds: maybe(v.array(shortText)),
  withdrawalIncludesClaim: flag,
  claimType: v.nullish(shortText, 'earnings'),
  termsUrl: ifValid(webAddress),
  manageUrl: ifValid(webAddress),
  tvl: ifValid(amount),
  earningItems: v.array(
    v.looseObject({ amount: signedAmount, label: shortText, tokenId, includedInPoolBalance: flag })
  ),
  yieldRates: v.array(v.looseObject({ percentage, label: shortText, tokenId })),
  dailyYieldRatePercentage: ifValid(percentage),
  safety: ifValid(
    v.looseObject({
      level: shortText,
      risks: v.array(
        v.looseObject({ isPositive: v.boolean(), title: longText, category: shortText })
      ),
    })
  ),
  contractCreatedAt: ifValid(dateText),
  cantSeparateCompoundedInterest: flag,
})

const common = {
  positionId: shortText,
  appId: shortText,
  appName: name,
  networkId,
  address: shortText,
  displayProps: v.looseObject({
    title: shortText,
    description: longText,
    imageUrl: v.optional(v.fallback(webAddress, ''), ''),
    manageUrl: ifValid(webAddress),
  }),
  tokens: v.array(token),
  availableShortcutIds: v.array(shortText),
  shortcutTriggerArgs: maybe(v.record(shortText, anyRecord)),
}

export const position: Schema<Position> = v.variant('type', [
  v.pipe(
    v.looseObject({
      ...common,
      ...share,
      type: v.literal('app-token'),
      pricePerShare: v.array(amount),
      // A share that isn't offered for earning may tell other things here.
      dataProps: ifValid(dataProps),
    }),
    v.check((position) => hasAddressOfId(position))
  ),
  v.looseObject({
    ...common,
    type: v.literal('contract-position'),
    balanceUsd: v.nullish(signedAmount, '0'),
  }),
])

export const shortcut: Schema<Shortcut> = v.looseObject({
  id: shortText,
  appId: shortText,
  // A shortcut may also work on networks that this version doesn't know.
  networkIds: v.pipe(
    v.array(shortText),
    v.transform((ids) => ids.filter((id) => v.is(networkId, id)))
  ),
  category: v.nullish(shortText, ''),
})

const orEmpty = (schema: Schema<string>) => maybe(v.union([v.literal(''), schema]))

export const transaction: Schema<RawShortcutTransaction> = v.object({
  from: address,
  to: address,
  data: hex,
  value: orEmpty(units),
  gas: orEmpty(units),
  estimatedGasUse: orEmpty(units),
})

export const swapTransaction: Schema<SwapTransaction> = v.object({
  price: amount,
  appFeePercentageIncludedInPrice: orEmpty(amount),
})
