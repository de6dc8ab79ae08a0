import {
  AndroidHaptics,
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  performAndroidHapticsAsync,
} from 'expo-haptics'
import { Platform } from 'react-native'

// No function to begin with: the bundler drops a function that the browser's code never calls, and its
// variable with it, although that is still assigned.
let isWanted: (() => boolean) | undefined

/** Tells where the user's setting is found. */
export function giveHapticsWhen(condition: () => boolean): void {
  isWanted = condition
}

// Android's own haptics heed the system's setting and need an engine; the other calls of the package
// make any phone buzz. So do browsers, which is why they give no feedback at all.
function feedback(android: AndroidHaptics, ios: () => Promise<void>) {
  if (Platform.OS === 'web' || isWanted?.() === false) {
    return
  }
  const given = Platform.OS === 'android' ? performAndroidHapticsAsync(android) : ios()
  given.catch(() => {}) // a phone that can't is no fault
}

export function vibrateInformative() {
  feedback(AndroidHaptics.Context_Click, () => impactAsync(ImpactFeedbackStyle.Medium))
}

export function vibrateSuccess() {
  feedback(AndroidHaptics.Confirm, () => notificationAsync(NotificationFeedbackType.Success))
}

export function vibrateError() {
  feedback(AndroidHaptics.Reject, () => notificationAsync(NotificationFeedbackType.Error))
}
