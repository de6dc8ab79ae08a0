import { Platform } from 'react-native'

/** Whether a row that scrolls sideways shows its bar: a plain mouse needs it, and fingers make it hide. */
export const SHOWS_SIDEWAYS_BAR = Platform.OS === 'web'
