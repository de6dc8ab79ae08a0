import type { EarnEnterMode, PrepareArguments, WithdrawAndClaimArguments } from 'src/earn/types'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { Logger } from 'src/utils/Logger'
import { useAsync, useAsyncCallback } from 'src/utils/useAsync'

// This code brings the chains' clients along, for which a screen must not wait.
const load = () => import('src/earn/prepareTransactions')

/** Holds the outcome of the preparation that was started last. */
export function usePrepareTransactions(mode: EarnEnterMode) {
  const { result, error, loading, execute, renew, reset } = useAsyncCallback(
    async (args: PrepareArguments) => {
      const { prepareWithdrawTransactions, prepareDepositTransactions } = await load()
      return mode === 'withdraw'
        ? prepareWithdrawTransactions(args)
        : prepareDepositTransactions(args)
    },
    {
      onError: (failure) =>
        Logger.error('earn/prepareTransactions', `Could not prepare: ${mode}`, failure),
    }
  )
  return {
    prepareTransactionsResult: result,
    prepareTransactionError: error,
    isPreparingTransactions: loading,
    refreshPreparedTransactions: execute,
    renewPreparedTransactions: renew,
    clearPreparedTransactions: reset,
  }
}

/** Prepares when the screen opens. Later changes of the arguments count only for a renewal. */
export function usePrepareWithdrawAndClaimTransactions(args: WithdrawAndClaimArguments) {
  const preparation = useAsync(
    async () => (await load()).prepareWithdrawAndClaimTransactions(args),
    [],
    {
      onError: (error) =>
        Logger.error('earn/hooks', 'usePrepareWithdrawAndClaimTransactions', error),
    }
  )
  useReconnection(!!preparation.error, preparation.execute)
  return preparation
}
