import type { EarnPosition } from 'src/positions/types'
import { useSelector } from 'src/store/hooks'
import { tokensByIdSelector } from 'src/tokens/selectors'

/** What the wallet knows of the tokens on a pool's network, and which of them make up the pool. */
export function usePoolTokens({ networkId, tokens }: EarnPosition) {
  const allTokens = useSelector((state) => tokensByIdSelector(state, [networkId]))
  return { allTokens, tokensInfo: tokens.flatMap(({ tokenId }) => allTokens[tokenId] ?? []) }
}
