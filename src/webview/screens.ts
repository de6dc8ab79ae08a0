import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const webViewScreens = screenGroup(
  screen(Screens.WebViewScreen, () => import('src/webview/WebViewScreen'))
)
