import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import {
  handleQRCodeDetected,
  handleQRCodeDetectedSecureSend,
  shareQRCode,
} from 'src/qrcode/actions'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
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

export function* qrCodeSaga() {
  yield* spawn(watchQrCodeDetectionsSecureSend)
  yield* spawn(watchQrCodeDetections)
  yield* spawn(watchQrCodeShare)
}
