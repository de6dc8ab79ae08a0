import * as SplashScreen from 'expo-splash-screen'

let tellHidden = () => {}

/** The picture that the phone shows while the app starts. */
export const splashScreen = {
  /** Has to be called before anything is drawn. */
  keep: () => void SplashScreen.preventAutoHideAsync(),
  hide: () => {
    SplashScreen.hide()
    tellHidden()
  },
  /** Settles when the first screen stands in the picture's place. */
  hidden: new Promise<void>((resolve) => {
    tellHidden = resolve
  }),
}
