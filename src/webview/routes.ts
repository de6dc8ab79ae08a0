import type { Screens } from 'src/navigator/Screens'

export interface WebViewRoutes {
  [Screens.WebViewScreen]: { uri: string }
}
