import { getPreparedTransaction } from 'src/chain/serializableTransactions'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import { type ChainWallet, getChainWallet } from 'src/chain/wallets'
import type { Reason, WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { SentryTransactionHub } from 'src/sentry/SentryTransactionHub'
import { SentryTransaction } from 'src/sentry/SentryTransactions'
import { findFreeNonce, findLowestNonce } from 'src/transactions/sending/findFreeNonce'
import { sendPreparedTransactions } from 'src/transactions/sending/send'
import { Logger } from 'src/utils/Logger'
import { chainAgnosticActions, RequestErrors, SupportedActions } from 'src/walletConnect/consts'
import { isExpired, requestKey } from 'src/walletConnect/questions'
import { messageBytes, signedParam } from 'src/walletConnect/requestParams'
import { typedDataHash } from 'src/walletConnect/typedData'
import { networkConfig, walletConnectChainIdToNetworkId } from 'src/web3/networkConfig'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { getWalletAddress, unlockAccount } from 'src/web3/saga'
import { UnlockResult } from 'src/web3/types'
import { call, type SagaGenerator } from 'typed-redux-saga'

const TAG = 'WalletConnect/request@handleRequest'

/** Ends a request with a code that the dapp's client knows. */
export class RequestError extends Error {
  constructor(readonly reason: Reason) {
    super(reason.message)
  }
}

function refuseExpired(asked: WalletConnectSessionRequest) {
  if (isExpired(asked)) throw new RequestError(RequestErrors.EXPIRED)
}

/** Does what the user has allowed, and gives what the dapp gets. */
export function* handleRequest(
  asked: WalletConnectSessionRequest,
  prepared?: SerializablePreparedTransaction
): SagaGenerator<string> {
  const { chainId, request } = asked.params
  const networkId =
    walletConnectChainIdToNetworkId[chainId] ??
    (chainAgnosticActions.includes(request.method) ? networkConfig.defaultNetworkId : undefined)
  if (!networkId) throw new Error('unsupported network')
  const wallet = yield* call(getChainWallet, networkConfig.evmChain[networkIdToNetwork[networkId]])
  // Sending would ask once more for the PIN that the user has just refused.
  if ((yield* call(unlockAccount, yield* call(getWalletAddress))) !== UnlockResult.SUCCESS) {
    const message = 'authentication needed: password or unlock'
    throw new RequestError({ ...RequestErrors.USER_REJECTED, message })
  }
  refuseExpired(asked) // the PIN takes its time

  SentryTransactionHub.startTransaction(SentryTransaction.wallet_connect_transaction)
  try {
    switch (request.method) {
      case SupportedActions.eth_signTransaction:
        return yield* call(signTransaction, wallet, networkId, required(prepared))
      case SupportedActions.eth_sendTransaction:
        return yield* sendTransaction(asked, networkId, required(prepared))
      case SupportedActions.eth_signTypedData:
      case SupportedActions.eth_signTypedData_v4:
        return yield* call(wallet.account.sign, { hash: typedDataHash(signedParam(request)) })
      case SupportedActions.personal_sign:
      case SupportedActions.eth_sign:
        return yield* call(signMessage, wallet, signedParam(request))
      default:
        throw new Error('unsupported RPC method')
    }
  } finally {
    SentryTransactionHub.finishTransaction(SentryTransaction.wallet_connect_transaction)
  }
}

function required(prepared?: SerializablePreparedTransaction) {
  if (!prepared) throw new Error('A prepared transaction is required')
  return prepared
}

function* signTransaction(
  wallet: ChainWallet,
  networkId: NetworkId,
  prepared: SerializablePreparedTransaction
) {
  const transaction = getPreparedTransaction(prepared)
  if (!transaction.nonce) {
    const lowest = yield* call(findLowestNonce, wallet, networkId)
    transaction.nonce = yield* call(findFreeNonce, networkId, lowest)
  }
  Logger.debug(TAG, 'Signing transaction', prepared)
  return yield* call(() => wallet.signTransaction(transaction as never))
}

function* sendTransaction(
  asked: WalletConnectSessionRequest,
  networkId: NetworkId,
  prepared: SerializablePreparedTransaction
) {
  Logger.debug(TAG, 'Sending transaction', prepared)
  // Runs right before the transaction leaves, which may have waited for another payment or a slow node.
  const createRecord = () => {
    refuseExpired(asked)
    return null
  }
  // A dapp that hears of a failure has the user pay again.
  const { hashes } = yield* sendPreparedTransactions(
    [{ transaction: prepared, createRecord }],
    networkId,
    false,
    requestKey(asked)
  )
  Logger.debug(TAG, 'Sent transaction', hashes[0])
  return hashes[0]!
}

function signMessage(wallet: ChainWallet, message: unknown) {
  if (typeof message !== 'string') throw new Error('The request holds no message')
  return wallet.signMessage({ message: { raw: messageBytes(message) } })
}
