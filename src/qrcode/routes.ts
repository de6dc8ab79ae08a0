import type { Screens } from 'src/navigator/Screens'

export interface QrCodeRoutes {
  [Screens.QRNavigator]: { screen: Screens.QRCode | Screens.QRScanner; params?: object } | undefined
}
