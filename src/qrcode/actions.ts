import { createAction } from '@reduxjs/toolkit'
import type { QrCode, QrDrawing } from 'src/qrcode/types'
import type { Recipient } from 'src/recipients/types'
import type { TokenChoice } from 'src/send/types'

/** @param flow what the payer had chosen before they scanned the payee's code. */
export const handleQRCodeDetected = createAction(
  'SEND/BARCODE_DETECTED',
  (qrCode: QrCode, flow?: TokenChoice) => ({ payload: { qrCode, flow } })
)

/** A code that is to tell which of a phone number's wallets is meant. */
export const handleQRCodeDetectedSecureSend = createAction(
  'SEND/BARCODE_DETECTED_SECURE_SEND',
  (
    qrCode: QrCode,
    recipient: Recipient,
    requesterAddress?: string,
    forceTokenId?: boolean,
    defaultTokenIdOverride?: string
  ) => ({ payload: { qrCode, recipient, requesterAddress, forceTokenId, defaultTokenIdOverride } })
)

export const shareQRCode = createAction('SEND/QRCODE_SHARE', (qrCodeSvg: QrDrawing | null) => ({
  payload: { qrCodeSvg },
}))
