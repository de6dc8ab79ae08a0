import BigNumber from 'bignumber.js'
import {
  getEstimatedGasFee,
  getFeeCurrency,
  getFeeCurrencyToken,
  getFeeDecimals,
  getMaxGasFee,
} from 'src/chain/fees'
import type { PreparedTransaction } from 'src/chain/types'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'
import type { TransactionReceipt } from 'viem'

export interface TrackedTx {
  tx?: PreparedTransaction
  txHash?: string
  txReceipt?: TransactionReceipt
}

const unlessZero = (value?: bigint) => (value ? Number(value) : undefined)

/** What a transaction could have cost, was thought to cost and did cost, as far as that is known. */
export function getTxReceiptAnalyticsProperties(
  { tx, txHash, txReceipt }: TrackedTx,
  networkId: NetworkId,
  tokensById: { [tokenId: string]: TokenInfo | undefined }
) {
  const token = tx && getFeeCurrencyToken([tx], networkId, tokensById)
  const decimals = tx && token && getFeeDecimals([tx], token)
  const { gasUsed, effectiveGasPrice, cumulativeGasUsed } = txReceipt ?? {}
  const max = tx && decimals ? getMaxGasFee([tx]).shiftedBy(-decimals) : undefined
  const estimated = tx && decimals ? getEstimatedGasFee([tx]).shiftedBy(-decimals) : undefined
  const paid =
    gasUsed && effectiveGasPrice && decimals
      ? new BigNumber(String(gasUsed * effectiveGasPrice)).shiftedBy(-decimals)
      : undefined
  const inUsd = (fee?: BigNumber) =>
    token?.priceUsd ? fee?.times(token.priceUsd).toNumber() : undefined
  return {
    txCumulativeGasUsed: unlessZero(cumulativeGasUsed),
    txEffectiveGasPrice: unlessZero(effectiveGasPrice),
    txGas: unlessZero(tx?.gas),
    txMaxGasFee: max?.toNumber(),
    txMaxGasFeeUsd: inUsd(max),
    txEstimatedGasFee: estimated?.toNumber(),
    txEstimatedGasFeeUsd: inUsd(estimated),
    txGasUsed: unlessZero(gasUsed),
    txGasFee: paid?.toNumber(),
    txGasFeeUsd: inUsd(paid),
    txHash,
    txFeeCurrency: tx && getFeeCurrency(tx),
    txFeeCurrencySymbol: token?.symbol,
  }
}

type Prefixed<Properties, Prefix extends string> = {
  [Name in keyof Properties & string as `${Prefix}${Capitalize<Name>}`]: Properties[Name]
}

/** With the prefix "approve", `txGasUsed` becomes `approveTxGasUsed`. */
export const getPrefixedTxAnalyticsProperties = <Properties extends object, Prefix extends string>(
  properties: Properties,
  prefix: Prefix
) =>
  Object.fromEntries(
    Object.entries(properties).map(([name, value]) => [
      `${prefix}${name.charAt(0).toUpperCase()}${name.slice(1)}`,
      value,
    ])
  ) as Prefixed<Properties, Prefix>

/** What a transaction and the approval before it have cost: each under its prefix, and the sums. */
export function getTxsReceiptAnalyticsProperties<Prefix extends string>(
  entries: TrackedTx[],
  networkId: NetworkId,
  tokensById: { [tokenId: string]: TokenInfo | undefined },
  prefix: Prefix
) {
  const all = entries.map((entry) => getTxReceiptAnalyticsProperties(entry, networkId, tokensById))
  const approve = all.at(-2)
  const last = all.at(-1)
  const total = (key: 'txGasUsed' | 'txGasFee' | 'txGasFeeUsd') =>
    last?.[key] ? all.reduce((sum, one) => sum + (one[key] ?? 0), 0) : undefined
  return {
    ...(approve && getPrefixedTxAnalyticsProperties(approve, 'approve')),
    ...(last && getPrefixedTxAnalyticsProperties(last, prefix)),
    gasUsed: total('txGasUsed'),
    gasFee: total('txGasFee'),
    gasFeeUsd: total('txGasFeeUsd'),
  }
}
