import { share } from 'src/platform/share'
import type { shareQRCode } from 'src/qrcode/actions'
import type { QrDrawing } from 'src/qrcode/types'
import { Logger } from 'src/utils/Logger'
import { call } from 'typed-redux-saga'

const TAG = 'send/saga'

export async function shareSVGImage(drawing: QrDrawing | null) {
  if (!drawing) return
  const base64 = await new Promise<string>((resolve) => drawing.toDataURL(resolve))
  if (!base64) throw new Error('Got invalid SVG data')
  await share.picture(base64, 'wallet_address-qr.png')
}

export function* shareCode({ payload }: ReturnType<typeof shareQRCode>) {
  try {
    yield* call(shareSVGImage, payload.qrCodeSvg)
    Logger.info(TAG, 'Share done')
  } catch (error) {
    Logger.error(TAG, 'Error sharing qr code', error)
  }
}
