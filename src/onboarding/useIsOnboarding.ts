import { useNavigationState } from '@react-navigation/native'
import { Screens } from 'src/navigator/Screens'

/** Whoever has the wallet's tabs behind this screen came from there, and goes back instead of on. */
export const useIsOnboarding = () =>
  useNavigationState(({ routes }) => !routes.some(({ name }) => name === Screens.TabNavigator))
