import { currentState, dispatch } from 'src/store/currentStore'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { partnersSeen } from 'src/transactions/slice'
import type { TokenTransaction } from 'src/transactions/types'
import { NetworkId } from 'src/web3/networks'

const networkIds = Object.values(NetworkId)

/**
 * Whom this wallet has paid a dollar or more, or was paid by, stays known, whatever the activity shows later. Cents and
 * tokens without a price cost a stranger nothing, so they don't count.
 */
export function rememberPartners(page: TokenTransaction[]) {
  const state = currentState()
  const tokens = tokensByIdSelector(state, networkIds)
  const partners = page.flatMap((item) => {
    if (!('address' in item && 'amount' in item)) return []
    const { tokenId, value } = item.amount
    // To the cent, as people see it: a stablecoin is seldom worth a whole dollar.
    const isDollar = tokens[tokenId]?.lastKnownPriceUsd?.times(value).abs().dp(2).gte(1)
    return isDollar ? [item.address] : []
  })
  if (partners.some((partner) => !state.transactions.partners.includes(partner))) {
    dispatch(partnersSeen(partners))
  }
}
