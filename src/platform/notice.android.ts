/*
 * Hands the text to Android's own toast, shown for the short duration.
 */
import { ToastAndroid } from 'react-native'

export const showNotice: typeof import('./notice').showNotice = (text) =>
  ToastAndroid.show(text, ToastAndroid.SHORT)
