import { AppState } from 'react-native'

/** Calls whenever the app comes back, or what another one has laid over it goes. */
export function onReturn(listener: () => void) {
  AppState.addEventListener('change', listener)
  AppState.addEventListener('focus', listener) // Android's alone
}

/** Only a browser's pages keep the focus when another screen lies over them. */
export const leavePage = () => {}
