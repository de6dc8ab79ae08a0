import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const qrCodeScreens = screenGroup(
  screen(Screens.QRNavigator, () => import('src/qrcode/QRNavigator'))
)
