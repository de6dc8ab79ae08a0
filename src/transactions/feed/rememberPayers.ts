import { currentState, dispatch } from 'src/store/currentStore'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { payersSeen } from 'src/transactions/slice'
import { type TokenTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'
import { NetworkId } from 'src/web3/networks'

const networkIds = Object.values(NetworkId)

/**
 * Whoever has paid a dollar or more stays known, whatever the activity shows later. Cents and tokens without a price cost
 * a stranger nothing, so they don't count.
 */
export function rememberPayers(page: TokenTransaction[]) {
  const state = currentState()
  const tokens = tokensByIdSelector(state, networkIds)
  const payers = page.flatMap((item) => {
    if (item.type !== TokenTransactionTypeV2.Received) return []
    const { tokenId, value } = item.amount
    // To the cent, as people see it: a stablecoin is seldom worth a whole dollar.
    const isDollar = tokens[tokenId]?.lastKnownPriceUsd?.times(value).dp(2).gte(1)
    return isDollar ? [item.address] : []
  })
  if (payers.some((payer) => !state.transactions.payers.includes(payer))) {
    dispatch(payersSeen(payers))
  }
}
