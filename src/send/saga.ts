import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { onVisit } from 'src/navigator/visits'
import {
  handleQRCodeDetected,
  handleQRCodeDetectedSecureSend,
  sendPayment,
  sendPaymentFailure,
  shareQRCode,
} from 'src/send/actions'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeLeadingOfEach } from 'src/utils/takeLeadingOfEach'
import { spawn, takeEvery, takeLeading } from 'typed-redux-saga'

// A lost connection while the worker loads must not look like a QR code that can't be read.
const notLoaded = () => [showError(ErrorMessages.FETCH_FAILED)]
const loadScans = () => import('src/qrcode/scans')

function* watchQrCodeDetectionsSecureSend() {
  const handle = lazily(loadScans, 'handleQRCodeSecureSend', notLoaded)
  yield* takeEvery(handleQRCodeDetectedSecureSend, safely(handle))
}

function* watchQrCodeDetections() {
  yield* takeEvery(
    handleQRCodeDetected,
    safely(lazily(loadScans, 'handleQRCodeDefault', notLoaded))
  )
}

function* watchQrCodeShare() {
  const share = lazily(() => import('src/qrcode/shareCode'), 'shareCode', notLoaded)
  yield* takeLeading(shareQRCode, safely(share))
}

function* watchSendPayment() {
  const send = lazily(
    () => import('src/send/sendPaymentSaga'),
    'sendPaymentSaga',
    ({ payload }) => [
      showError(ErrorMessages.SEND_PAYMENT_FAILED),
      sendPaymentFailure({ confirmation: payload.confirmation }),
    ]
  )
  yield* takeLeadingOfEach(
    sendPayment,
    ({ payload }) => payload.confirmation,
    onVisit(safely(send))
  )
}

export function* sendSaga() {
  yield* spawn(watchQrCodeDetectionsSecureSend)
  yield* spawn(watchQrCodeDetections)
  yield* spawn(watchQrCodeShare)
  yield* spawn(watchSendPayment)
}
