import * as SplashScreen from 'expo-splash-screen'

/** The picture that the phone shows while the app starts. */
export const splashScreen = {
  /** Has to be called before anything is drawn. */
  keep: () => void SplashScreen.preventAutoHideAsync(),
  hide: () => SplashScreen.hide(),
}
