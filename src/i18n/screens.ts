import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const languageModals = screenGroup(
  screen(Screens.LanguageModal, () => import('src/i18n/LanguageScreen'))
)
