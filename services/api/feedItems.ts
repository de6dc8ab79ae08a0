import BigNumber from 'bignumber.js'
import { type Address, formatUnits, maxUint256 } from 'viem'
import type { ChainTransaction } from '../chains/history'
import { exchangeRate } from '../rates'
import { type NetworkId, type Token, tokenId } from '../tokens'

/** An item's kind and the fields of that kind. */
export interface Description {
  type: string
  status?: 'Pending' | 'Complete' | 'Failed'
  /** What it cost besides the network's fee. */
  fees?: { type: string; amount: object }[]
  [field: string]: unknown
}

export interface Question {
  transaction: ChainTransaction
  networkId: NetworkId
  /** Whose feed it is, in lower case. */
  address: Address
  /** The legacy feed has the EARN_ kinds; the newer one DEPOSIT, WITHDRAW and CLAIM_REWARD. */
  feed: 'legacy' | 'newer'
  amount: ReturnType<typeof amountsIn>
  /** The address of the services, for pictures. */
  origin: string
  /** What the feed would say by itself. */
  plain: Description | undefined
}

type Answer = Description | null | undefined
/** Undefined leaves the transaction to others; null keeps it out of the feed. */
export type Describer = (question: Question) => Answer | Promise<Answer>

/** Makes amounts that are valued in this currency. */
export const amountsIn =
  (currency: string) =>
  (token: Token, units: bigint, decimals = token.decimals) => {
    const value = formatUnits(units, decimals)
    const rate = new BigNumber(token.priceUsd).times(exchangeRate('USD', currency) ?? 1)
    return {
      value,
      tokenId: tokenId(token),
      ...(token.isNative ? {} : { tokenAddress: token.address }),
      localAmount: {
        value: rate.times(value).toFixed(),
        currencyCode: currency,
        exchangeRate: rate.toFixed(),
      },
    }
  }

/** What a transaction is to an address, going by the money that it moved. */
export function describePlainly({
  transaction: { from, succeeded, movements, approvals },
  address,
  amount,
}: Omit<Question, 'plain'>): Description | undefined {
  const sent = movements.find((movement) => movement.from === address)
  const received = movements.find((movement) => movement.to === address)
  const approved = approvals.find(({ owner }) => owner === address)
  if (sent && received && sent !== received && from === address) {
    return {
      type: 'SWAP_TRANSACTION',
      metadata: {},
      outAmount: amount(sent.token, sent.units),
      inAmount: amount(received.token, received.units),
    }
  }
  if (sent) {
    return { type: 'SENT', address: sent.to, metadata: {}, amount: amount(sent.token, -sent.units) }
  }
  if (received && succeeded) {
    const { from, token, units } = received
    return { type: 'RECEIVED', address: from, metadata: {}, amount: amount(token, units) }
  }
  if (approved && from === address) {
    const { token, units } = approved
    return {
      type: 'APPROVAL',
      tokenId: tokenId(token),
      approvedAmount: units === maxUint256 ? null : formatUnits(units, token.decimals),
    }
  }
  return undefined
}
