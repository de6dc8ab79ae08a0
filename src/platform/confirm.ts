import { Alert } from 'react-native'

export interface Question {
  title: string
  message: string
  cancelText: string
  confirmText: string
}

/** Asks with the system's own dialog, which lies over everything that the app draws. */
export const askToConfirm = ({ title, message, cancelText, confirmText }: Question) =>
  new Promise<boolean>((resolve) =>
    Alert.alert(
      title,
      message,
      [
        { text: cancelText, style: 'cancel', onPress: () => resolve(false) },
        { text: confirmText, onPress: () => resolve(true) },
      ],
      { onDismiss: () => resolve(false) }
    )
  )
