import { fetchTokenBalancesForAddress } from 'src/tokens/api'
import { Logger } from 'src/utils/Logger'
import { call } from 'typed-redux-saga'

/** Whether the address holds anything on any network. Fails when one of them doesn't answer. */
export function* walletHasBalance(address: string) {
  Logger.debug('import/saga@walletHasBalance', 'Checking account balance')
  const balances = yield* call(fetchTokenBalancesForAddress, address)
  return balances.some(({ balance }) => balance !== '0')
}
