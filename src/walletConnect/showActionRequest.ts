import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import { WalletConnectPairingOrigin } from 'src/analytics/types'
import { getSerializablePreparedTransaction } from 'src/chain/preparedTransactions'
import { prepareTransactions } from 'src/chain/prepareTransactions'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { feeCurrenciesSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { denyRequest } from 'src/walletConnect/actions'
import { getDefaultRequestTrackedProperties, sessionProperties } from 'src/walletConnect/analytics'
import { getClient } from 'src/walletConnect/client'
import { isSupportedAction, isTransactionAction, Reasons } from 'src/walletConnect/consts'
import { getSupportedChains } from 'src/walletConnect/getSupportedChains'
import { normalizeTransaction } from 'src/walletConnect/normalizeTransaction'
import { namesOtherSigner } from 'src/walletConnect/requestParams'
import { sessionSelector } from 'src/walletConnect/selectors'
import { type ActionRequestParams, WalletConnectRequestType } from 'src/walletConnect/types'
import {
  walletConnectChainIdToNetwork,
  walletConnectChainIdToNetworkId,
} from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'
import { all, call, delay, put, select } from 'typed-redux-saga'
import { BaseError } from 'viem'

const TAG = 'WalletConnect/saga@showActionRequest'

/** In ms. The second half of a double tap must not allow the request that comes next. */
const SHORTEST_LOADING = 300

export function* showActionRequest(request: WalletConnectSessionRequest) {
  const client = getClient()
  const { chainId, request: rpc } = request.params
  const session = yield* select(sessionSelector, request.topic)
  const address = yield* select(walletAddressSelector)
  if (!isSupportedAction(rpc.method)) {
    return yield* put(denyRequest(request, Reasons.WC_METHOD_UNSUPPORTED))
  }
  if (!session || !client.activeSessions()[request.topic]) {
    return yield* put(denyRequest(request, Reasons.UNAUTHORIZED_EVENT))
  }
  if (namesOtherSigner(rpc, address)) {
    return yield* put(denyRequest(request, Reasons.UNSUPPORTED_ACCOUNTS))
  }

  AppAnalytics.track(WalletConnectEvents.wc_request_propose, {
    ...(yield* select(sessionProperties, session)),
    ...getDefaultRequestTrackedProperties(request),
  })
  navigate(Screens.WalletConnectRequest, {
    type: WalletConnectRequestType.Loading,
    origin: WalletConnectPairingOrigin.Deeplink,
  })

  const networkId = walletConnectChainIdToNetworkId[chainId]
  const feeCurrencies = networkId ? yield* select(feeCurrenciesSelector, networkId) : []
  const { preparation } = yield* all({
    preparation: call(prepare, request, address, feeCurrencies),
    pause: delay(SHORTEST_LOADING),
  })
  navigate(Screens.WalletConnectRequest, {
    type: WalletConnectRequestType.Action,
    pendingAction: request,
    supportedChains: getSupportedChains(),
    version: 2,
    hasInsufficientGasFunds: false,
    feeCurrenciesSymbols: feeCurrencies.map(({ symbol }) => symbol),
    ...preparation,
  })
}

async function prepare(
  { params: { chainId, request } }: WalletConnectSessionRequest,
  address: string | null,
  feeCurrencies: TokenInfo[]
): Promise<Partial<ActionRequestParams>> {
  if (!isTransactionAction(request.method)) return {}
  try {
    const asked = request.params?.[0]
    Logger.debug(TAG, 'Received transaction', asked)
    if (!address) throw new Error('no wallet address found')
    const result = await prepareTransactions({
      feeCurrencies,
      decreasedAmountGasFeeMultiplier: 1,
      baseTransactions: [
        normalizeTransaction(asked, walletConnectChainIdToNetwork[chainId], address),
      ],
      origin: 'wallet-connect',
    })
    Logger.debug(TAG, 'Prepared transaction', result.type)
    return result.type === 'possible'
      ? { preparedTransaction: getSerializablePreparedTransaction(result.transactions[0]!) }
      : { hasInsufficientGasFunds: result.type === 'not-enough-balance-for-gas' }
  } catch (error) {
    Logger.warn(TAG, 'Failed to prepare transaction', error)
    const message = error instanceof BaseError ? error.shortMessage : ensureError(error).message
    return { prepareTransactionErrorMessage: message }
  }
}
