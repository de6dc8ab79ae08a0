import { Platform } from 'react-native'

/** Of a row that scrolls sideways. In a browser a plain mouse needs the bar; where fingers scroll it hides itself. */
export const SHOWS_SIDEWAYS_BAR = Platform.OS === 'web'
