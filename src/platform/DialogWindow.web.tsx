import type { ReactNode, ReactPortal } from 'react'
import { type ModalProps, StyleSheet, View, type ViewStyle } from 'react-native'

const { createPortal } = require('react-dom') as {
  createPortal: (children: ReactNode, parent: Element) => ReactPortal
}

/** The library's own would send the Tab key to places that nobody sees. */
export default function DialogWindow({
  visible,
  accessibilityLabel,
  testID,
  children,
}: ModalProps) {
  if (!visible) return null
  return createPortal(
    <View
      role="dialog"
      aria-modal
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={[StyleSheet.absoluteFill, styles.window]}
    >
      {children}
    </View>,
    document.body
  )
}

const styles = StyleSheet.create({ window: { position: 'fixed' } as object as ViewStyle })
