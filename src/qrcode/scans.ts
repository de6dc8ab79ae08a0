import { showError, showMessage } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { hideAlert } from 'src/alert/slice'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { QrScreenEvents, SendEvents } from 'src/analytics/Events'
import {
  HooksEnablePreviewOrigin,
  SendOrigin,
  WalletConnectPairingOrigin,
} from 'src/analytics/types'
import { DEEP_LINK_URL_SCHEME } from 'src/config'
import { translator } from 'src/i18n/translator'
import { validateRecipientAddressSuccess } from 'src/identity/actions'
import { candidatesOf } from 'src/identity/secureSend'
import { e164NumberToAddressSelector } from 'src/identity/selectors'
import type { E164NumberToAddress } from 'src/identity/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { handleEnableHooksPreviewDeepLink } from 'src/positions/preview/previewSaga'
import { allowHooksPreviewSelector } from 'src/positions/selectors'
import type { handleQRCodeDetected, handleQRCodeDetectedSecureSend } from 'src/qrcode/actions'
import type { QrCode } from 'src/qrcode/types'
import type { Recipient } from 'src/recipients/types'
import { readPayment } from 'src/send/payLink'
import { handleSendPaymentData } from 'src/send/paymentData'
import { Logger } from 'src/utils/Logger'
import { handleLoadingWithTimeout, initialiseWalletConnect } from 'src/walletConnect/pairingSaga'
import { isWalletConnectEnabled } from 'src/walletConnect/walletConnect'
import { call, fork, put, select } from 'typed-redux-saga'

const TAG = 'QR/utils'
const HOOKS_PREVIEW_LINK = `${DEEP_LINK_URL_SCHEME}://wallet/hooks/enablePreview`

/** The payment that a code asks for; nothing, and an alert, when it asks for none. */
export function* extractQRAddressData({ data }: QrCode) {
  try {
    const payment = readPayment(data)
    // What was wrong with the code before this one.
    yield* put(hideAlert())
    return payment
  } catch (error) {
    yield* put(showError(ErrorMessages.QR_FAILED_INVALID_ADDRESS))
    Logger.error(TAG, 'qr scan failed', error)
    return undefined
  }
}

export function* handleQRCodeDefault({
  payload: { qrCode, flow },
}: ReturnType<typeof handleQRCodeDetected>) {
  AppAnalytics.track(QrScreenEvents.qr_scanned, { type: qrCode.type })
  if (qrCode.data.startsWith('wc:') && (yield* call(isWalletConnectEnabled, qrCode.data))) {
    yield* fork(handleLoadingWithTimeout, WalletConnectPairingOrigin.Scan)
    return yield* call(initialiseWalletConnect, qrCode.data, WalletConnectPairingOrigin.Scan)
  }
  if (qrCode.data.startsWith(HOOKS_PREVIEW_LINK) && allowHooksPreviewSelector()) {
    return yield* call(handleEnableHooksPreviewDeepLink, qrCode.data, HooksEnablePreviewOrigin.Scan)
  }
  const data = yield* call(extractQRAddressData, qrCode)
  if (data) yield* call(handleSendPaymentData, data, flow)
}

export function* handleQRCodeSecureSend({
  payload: { qrCode, recipient, requesterAddress, ...tokenChoice },
}: ReturnType<typeof handleQRCodeDetectedSecureSend>) {
  const known = yield* select(e164NumberToAddressSelector)
  AppAnalytics.track(QrScreenEvents.qr_scanned, { type: qrCode.type })
  const data = yield* call(extractQRAddressData, qrCode)
  if (!data || !(yield* call(handleSecureSend, data.address, known, recipient, requesterAddress)))
    return
  navigate(Screens.SendEnterAmount, {
    origin: SendOrigin.AppSendFlow,
    recipient: { ...recipient, address: data.address.toLowerCase() },
    isFromScan: true,
    ...tokenChoice,
  })
}

/** Whether the address is one of the recipient's. If so, it counts as confirmed from now on. */
export function* handleSecureSend(
  scanned: string,
  known: E164NumberToAddress,
  { e164PhoneNumber }: Recipient,
  requesterAddress?: string
) {
  if (!e164PhoneNumber)
    throw new Error('Invalid recipient type for Secure Send, has no mobile number')
  const listed = known[e164PhoneNumber]
  if (!listed) throw new Error("No addresses associated with recipient's phone number")

  const address = scanned.toLowerCase()
  if (candidatesOf(listed, requesterAddress).includes(address)) {
    AppAnalytics.track(SendEvents.send_secure_complete, { confirmByScan: true })
    yield* put(validateRecipientAddressSuccess(e164PhoneNumber, address))
    return true
  }
  const error = ErrorMessages.QR_FAILED_INVALID_RECIPIENT
  AppAnalytics.track(SendEvents.send_secure_incorrect, { confirmByScan: true, error })
  yield* put(showMessage(translator.t(error)))
  return false
}
