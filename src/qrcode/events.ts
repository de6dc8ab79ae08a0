import type { QrScreenEvents } from 'src/analytics/Events'

export interface QrCodeEventProperties {
  [QrScreenEvents.qr_scanned]: { type: string }
  [QrScreenEvents.qr_screen_copy_address]: undefined
}
