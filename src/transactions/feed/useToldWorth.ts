import { useTokenInfo } from 'src/tokens/hooks'
import type { TokenAmount } from 'src/transactions/types'

/**
 * What the service says that an amount was worth. Only a listed token has a worth: a stranger can trade one of their own at
 * any price.
 */
export const useToldWorth = ({ tokenId, localAmount }: TokenAmount) =>
  (useTokenInfo(tokenId) && localAmount) || undefined
