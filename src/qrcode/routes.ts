import type { Screens } from 'src/navigator/Screens'
import type { QrCode } from 'src/qrcode/types'

interface TabParams {
  /** A title and a back button stand in place of the switch and the cross. */
  showSecureSendStyling?: boolean
}

interface ScannerParams extends TabParams {
  /** Takes the scanned codes in place of `qrCodeSaga`. */
  onQRCodeDetected?: (qrCode: QrCode) => void
}

export interface QrCodeRoutes {
  [Screens.QRNavigator]:
    | { screen: Screens.QRCode; params?: TabParams }
    | { screen: Screens.QRScanner; params?: ScannerParams }
    | undefined
  [Screens.QRCode]: TabParams | undefined
  [Screens.QRScanner]: ScannerParams | undefined
}
