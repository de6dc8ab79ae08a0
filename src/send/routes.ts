import type { Screens } from 'src/navigator/Screens'

export interface SendRoutes {
  [Screens.SendSelectRecipient]: { defaultTokenIdOverride?: string } | undefined
}
