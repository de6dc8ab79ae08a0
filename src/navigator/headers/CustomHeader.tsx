import type { ReactNode } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { styles as headerStyles } from 'src/navigator/headers/styles'
import { Spacing } from 'src/styles/styles'

export const CUSTOM_HEADER_HEIGHT = Platform.OS === 'ios' ? 44 : 56

interface Props {
  left?: ReactNode
  right?: ReactNode
  title?: ReactNode
}

/** The header of a screen that hides the navigator's. */
export default function CustomHeader({ left, right, title }: Props) {
  return (
    <View style={styles.container}>
      {!!title && (
        <View style={styles.title}>
          {typeof title === 'string' ? (
            <Text
              allowFontScaling={false}
              testID="CustomHeaderTitle"
              style={headerStyles.headerTitle}
            >
              {title}
            </Text>
          ) : (
            title
          )}
        </View>
      )}
      {/* Drawn even when empty: it keeps the right side at the right end. */}
      <View style={styles.side}>{left}</View>
      {!!right && <View style={styles.side}>{right}</View>}
    </View>
  )
}

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    height: CUSTOM_HEADER_HEIGHT,
    // As the navigator's own headers have it, so that the buttons stay in place from screen to screen.
    paddingHorizontal: Spacing.Regular16,
    overflow: 'hidden',
  },
  title: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
  side: { height: '100%', justifyContent: 'center' },
})
