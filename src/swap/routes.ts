import type { Screens } from 'src/navigator/Screens'

export interface SwapRoutes {
  [Screens.SwapScreenWithBack]: { fromTokenId?: string } | undefined
}
