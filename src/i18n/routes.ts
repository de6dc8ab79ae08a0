import type { Screens } from 'src/navigator/Screens'

export interface LanguageRoutes {
  [Screens.LanguageModal]: { nextScreen?: Screens } | undefined
  [Screens.Language]: { nextScreen?: Screens } | undefined
}
