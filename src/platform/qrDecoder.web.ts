import { BarcodeDetector } from 'qr/decode.js'

/** Where the browser has no decoder, the camera's library would fetch one from a foreign host. */
export const provideQrDecoder: typeof import('./qrDecoder').provideQrDecoder = () => {
  ;(globalThis as { BarcodeDetector?: unknown }).BarcodeDetector ??= BarcodeDetector
}
