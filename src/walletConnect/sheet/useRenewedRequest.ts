import { currentState } from 'src/store/currentStore'
import { feeCurrenciesSelector, tokensListSelector } from 'src/tokens/selectors'
import { useRenewal } from 'src/transactions/sending/useRenewal'
import { useAsyncCallback } from 'src/utils/useAsync'
import type { ActionRequestParams } from 'src/walletConnect/types'
import { walletConnectChainIdToNetworkId } from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'

async function prepareAnew({ pendingAction: request }: ActionRequestParams) {
  const { prepareRequest } = await import('src/walletConnect/prepareRequest')
  const state = currentState()
  const networkId = walletConnectChainIdToNetworkId[request.params.chainId]!
  const prepared = await prepareRequest(
    request,
    walletAddressSelector(state),
    tokensListSelector(state, [networkId]),
    feeCurrenciesSelector(state, networkId)
  )
  const message = prepared.prepareTransactionErrorMessage
  if (message) throw new Error(message)
  return prepared
}

/** A request as the sheet opened with it, with its transaction at today's price. */
export function useRenewedRequest(asked: ActionRequestParams) {
  const { result, renew } = useAsyncCallback(() => prepareAnew(asked))
  const isPrepared = !!asked.preparedTransaction
  const isOutdated = useRenewal(renew, isPrepared)
  return { ...asked, ...result, isOutdated: isOutdated && isPrepared }
}
