import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import type { OnRefusal } from 'src/platform/walletConnectDoor'
import { currentState, dispatch } from 'src/store/currentStore'
import { ensureError } from 'src/utils/ensureError'
import { pairingFailed } from 'src/walletConnect/actions'
import { getDefaultRequestTrackedProperties, sessionProperties } from 'src/walletConnect/analytics'
import { RequestErrors } from 'src/walletConnect/consts'
import { sessionSelector } from 'src/walletConnect/selectors'

/** Which methods dapps miss is worth knowing. What else is refused unseen is damaged, or too much. */
export const reportRefusal: OnRefusal = async ({ kind, id, topic, params }, reason, telling) => {
  if (kind === 'proposal') dispatch(pairingFailed()) // who has followed the link waits for a sheet
  const session = sessionSelector(currentState(), topic)
  if (!session || reason !== RequestErrors.UNSUPPORTED_METHOD) return
  const request = { id, topic, params } as WalletConnectSessionRequest
  const properties = {
    ...sessionProperties(currentState(), session),
    ...getDefaultRequestTrackedProperties(request),
    denyReason: reason.message,
  }
  AppAnalytics.track(WalletConnectEvents.wc_request_deny_start, properties)
  try {
    await telling
    AppAnalytics.track(WalletConnectEvents.wc_request_deny_success, properties)
  } catch (thrown) {
    const error = ensureError(thrown).message
    AppAnalytics.track(WalletConnectEvents.wc_request_deny_error, { ...properties, error })
  }
}
