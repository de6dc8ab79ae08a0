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
import { SupportedActions } from 'src/walletConnect/consts'
import { readableMessage, signedParam } from 'src/walletConnect/requestParams'
import { typedDataOf } from 'src/walletConnect/typedData'

interface Props {
  session: WalletConnectSession
  request: WalletConnectSessionRequest
  preparedTransaction?: SerializablePreparedTransaction
}

/** What would be signed. */
export default function ActionRequestPayload({ session, request, preparedTransaction }: Props) {
  const { t } = useTranslation()
  const activeDapp = useSelector(activeDappSelector)
  const value = payloadOf(request.params.request, preparedTransaction, t('action.emptyMessage'))
  if (!value) return null

  return (
    <DataFieldWithCopy
      label={t('walletConnectRequest.transactionDataLabel')}
      value={value}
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
  emptyMessage: string
): string | undefined {
  const signed = signedParam(rpc)
  switch (rpc.method) {
    case SupportedActions.eth_signTransaction:
    case SupportedActions.eth_sendTransaction:
      return JSON.stringify(preparedTransaction ?? rpc.params)
    case SupportedActions.eth_signTypedData:
    case SupportedActions.eth_signTypedData_v4:
      return JSON.stringify(typedDataOf(signed))
    case SupportedActions.personal_sign:
    case SupportedActions.eth_sign:
      if (typeof signed !== 'string') return emptyMessage
      return readableMessage(signed) || signed || emptyMessage
    default:
      return undefined
  }
}
