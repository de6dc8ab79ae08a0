import { BackHandler } from 'react-native'

/** Android's back button. The other phones have none, so nothing is ever called there. */
export const backButton = {
  /** The newest handler is asked first; one that gives true has dealt with the press. */
  addHandler(handler: () => boolean): { remove: () => void } {
    return BackHandler.addEventListener('hardwareBackPress', handler)
  },
  /** Leaves the app, as the button does when nobody deals with it. */
  exitApp: () => BackHandler.exitApp(),
}
