import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import DataFieldWithCopy from 'src/components/DataFieldWithCopy'
import { activeDappSelector } from 'src/dapps/selectors'
import type { WalletConnectSession, WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { useSelector } from 'src/store/hooks'
import {
  getDefaultRequestTrackedProperties,
  getDefaultSessionTrackedProperties,
} from 'src/walletConnect/analytics'
import { isTransactionAction, isTypedDataAction, SupportedActions } from 'src/walletConnect/consts'
import { paymentsOfPermit } from 'src/walletConnect/paymentsOf'
import { readableMessage, signedParam } from 'src/walletConnect/requestParams'
import { typedDataOf } from 'src/walletConnect/typedData'

/** Room for the terms of a dapp. Many more would hold up the sheet. */
const MOST_LINES = 500

interface Props {
  session: WalletConnectSession
  request: WalletConnectSessionRequest
  preparedTransaction?: SerializablePreparedTransaction
}

/** What would be signed. */
export default function ActionRequestPayload({ session, request, preparedTransaction }: Props) {
  const { t } = useTranslation()
  const activeDapp = useSelector(activeDappSelector)
  const rpc = request.params.request
  // What the sheet can't list has to be read here.
  const isListed =
    isTransactionAction(rpc.method) ||
    (isTypedDataAction(rpc.method) && !!paymentsOfPermit(typedDataOf(signedParam(rpc))).length)
  const value = payloadOf(rpc, preparedTransaction, isListed, t('action.emptyMessage'))
  if (!value) return null

  return (
    <DataFieldWithCopy
      label={t(
        isTransactionAction(rpc.method)
          ? 'walletConnectRequest.transactionDataLabel'
          : 'walletConnectRequest.textLabel'
      )}
      value={value}
      numberOfLines={isListed ? undefined : MOST_LINES}
      copySuccessMessage={t('walletConnectRequest.transactionDataCopied')}
      onCopy={() =>
        AppAnalytics.track(WalletConnectEvents.wc_copy_request_payload, {
          ...getDefaultSessionTrackedProperties(session, activeDapp),
          ...getDefaultRequestTrackedProperties(request),
        })
      }
      testID="WalletConnectRequest/ActionRequestPayload"
    />
  )
}

function payloadOf(
  rpc: WalletConnectSessionRequest['params']['request'],
  preparedTransaction: SerializablePreparedTransaction | undefined,
  isListed: boolean,
  emptyMessage: string
): string | undefined {
  const signed = signedParam(rpc)
  switch (rpc.method) {
    case SupportedActions.eth_signTransaction:
    case SupportedActions.eth_sendTransaction:
      return JSON.stringify(preparedTransaction ?? rpc.params)
    case SupportedActions.eth_signTypedData:
    case SupportedActions.eth_signTypedData_v4: {
      const data = typedDataOf(signed)
      if (isListed) return JSON.stringify(data)
      // A line for each value, without the brackets around them.
      const lines = JSON.stringify({ ...data, types: undefined }, null, 2)
      return lines.replace(/^ *[[\]{}],?\n?|[,[{]$/gm, '')
    }
    case SupportedActions.personal_sign:
    case SupportedActions.eth_sign:
      if (typeof signed !== 'string') return emptyMessage
      return readableMessage(signed) || signed || emptyMessage
    default:
      return undefined
  }
}
