import { useTokenInfo } from 'src/tokens/hooks'
import type { TokenAmount } from 'src/transactions/types'

/**
 * What the service says that an amount was worth. Only a token that the wallet knows a price of has a worth: a stranger
 * can trade one of their own at any price.
 */
export const useToldWorth = ({ tokenId, localAmount }: TokenAmount) =>
  (useTokenInfo(tokenId)?.lastKnownPriceUsd && localAmount) || undefined
