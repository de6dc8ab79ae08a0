import { currentState, dispatch } from 'src/store/currentStore'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { partnersSeen, placeOf } from 'src/transactions/slice'
import { type TokenTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'
import { NetworkId } from 'src/web3/networks'

const networkIds = Object.values(NetworkId)

/**
 * Whom this wallet has paid a dollar or more, or was paid by, stays known, whatever the activity shows later. Cents and
 * tokens without a price cost a stranger nothing, so they don't count.
 */
export function rememberPartners(page: TokenTransaction[]) {
  const state = currentState()
  const tokens = tokensByIdSelector(state, networkIds)
  const exchanges = page.flatMap((item) => {
    if (!('address' in item && 'amount' in item)) return []
    const { tokenId, value } = item.amount
    // To the cent, as people see it: a stablecoin is seldom worth a whole dollar.
    const isDollar = tokens[tokenId]?.lastKnownPriceUsd?.times(value).abs().dp(2).gte(1)
    return isDollar ? [item] : []
  })
  const payments = exchanges.filter(({ type }) => type === TokenTransactionTypeV2.Sent)
  const seen = {
    partners: exchanges.map(({ address }) => address.toLowerCase()),
    payees: payments.map(({ address }) => address.toLowerCase()),
    paidOn: payments.map(placeOf),
  }
  const isNew = (['partners', 'payees', 'paidOn'] as const).some((list) =>
    seen[list].some((each) => !state.transactions[list].includes(each))
  )
  if (isNew) dispatch(partnersSeen(seen))
}
