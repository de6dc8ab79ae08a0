import { prepareTransactions } from 'src/chain/prepareTransactions'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { rawShortcutTransactionsToTransactionRequests } from 'src/positions/transactions'
import type { RawShortcutTransaction } from 'src/positions/types'
import { useSelector } from 'src/store/hooks'
import { feeCurrenciesSelector } from 'src/tokens/selectors'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'
import type { NetworkId } from 'src/web3/networks'

const TAG = 'src/dapps/DappShortcutTransactionRequest@usePrepareShortcutTransactions'

/** New balances start no new run: the fee that the user is looking at is the one that is signed. */
export function usePrepareShortcutTransactions(
  networkId: NetworkId,
  transactions: RawShortcutTransaction[] | undefined
) {
  const feeCurrencies = useSelector((state) => feeCurrenciesSelector(state, networkId))
  const preparation = useAsync(
    () => {
      if (!transactions?.length) return undefined
      Logger.debug(TAG, 'Received transactions', transactions)
      return prepareTransactions({
        feeCurrencies,
        baseTransactions: rawShortcutTransactionsToTransactionRequests(transactions),
        origin: 'shortcut',
      })
    },
    [networkId, transactions],
    { onError: (error) => Logger.warn(TAG, 'Failed to prepare transaction', error) }
  )
  useReconnection(!!preparation.error, preparation.execute)
  return preparation
}
