import type BigNumber from 'bignumber.js'
import type { PreparedTransactionsResult } from 'src/chain/types'
import { isNativeTokenBalance, tokenBalanceHasAddress } from 'src/tokens/facts'
import type { TokenInfo } from 'src/tokens/types'
import { tokenAmountInSmallestUnit } from 'src/tokens/units'
import { Logger } from 'src/utils/Logger'
import { useAsyncCallback } from 'src/utils/useAsync'

const TAG = 'src/send/usePrepareSendTransactions'

interface Transfer {
  /** In whole tokens. */
  amount: BigNumber
  token: TokenInfo
  recipientAddress: string
  walletAddress: string
  feeCurrencies: TokenInfo[]
}

export async function prepareSendTransactionsCallback({
  amount,
  token,
  recipientAddress,
  walletAddress,
  feeCurrencies,
}: Transfer): Promise<PreparedTransactionsResult | undefined> {
  const units = amount.gt(0) ? BigInt(tokenAmountInSmallestUnit(amount, token.decimals)) : 0n
  if (!units) return undefined
  const { prepareERC20TransferTransaction, prepareSendNativeAssetTransaction } = await import(
    'src/chain/prepareTransactions'
  )
  const transfer = {
    fromWalletAddress: walletAddress,
    toWalletAddress: recipientAddress,
    amount: units,
    feeCurrencies,
  }
  if (tokenBalanceHasAddress(token))
    return prepareERC20TransferTransaction({ ...transfer, sendToken: token })
  if (isNativeTokenBalance(token))
    return prepareSendNativeAssetTransaction({ ...transfer, sendToken: token })
  Logger.error(TAG, `The token has no address and is not native: ${JSON.stringify(token)}`)
  return undefined
}

/** Holds the outcome of the preparation that was started last. */
export function usePrepareSendTransactions() {
  const { result, error, execute, renew, reset } = useAsyncCallback(
    prepareSendTransactionsCallback,
    {
      onError: (failure) => Logger.error(TAG, `prepareTransactionsOutput: ${failure}`),
    }
  )
  return {
    prepareTransactionsResult: result,
    prepareTransactionError: error,
    refreshPreparedTransactions: execute,
    renewPreparedTransactions: renew,
    clearPreparedTransactions: reset,
  }
}
