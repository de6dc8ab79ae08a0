/*
 * Draws a white row with a line under it, which can be pressed only if onPress is given. The
 * content is built once and put either into the touchable or straight into the container, so both
 * kinds look alike.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Touchable, { ringInside } from 'src/components/Touchable'
import { Colors } from 'src/styles/colors'
import { contentPadding } from 'src/styles/styles'

interface Props {
  children?: ReactNode
  onPress?: () => void
  /**
   * Like isExpanded and testID, it has no effect without onPress.
   */
  disabled?: boolean
  /** For a row that folds others away. */
  isExpanded?: boolean
  testID?: string
  /**
   * Removes the line under the row; the touchable is borderless either way.
   */
  borderless?: boolean
}

export default function ListItem(props: Props) {
  const { children, onPress, disabled, isExpanded, testID, borderless } = props
  const content = <View style={[styles.content, borderless && styles.borderless]}>{children}</View>
  return (
    <View style={styles.container}>
      {onPress ? (
        <Touchable
          onPress={onPress}
          borderless
          disabled={disabled}
          accessibilityState={{ expanded: isExpanded }}
          style={ringInside}
          testID={testID}
        >
          {content}
        </Touchable>
      ) : (
        content
      )}
    </View>
  )
}

/**
 * The line belongs to the content, whose side margins keep it off the edges, while the container's
 * white spans the full width.
 */
const styles = StyleSheet.create({
  container: { backgroundColor: Colors.white },
  content: {
    paddingVertical: contentPadding,
    marginHorizontal: contentPadding,
    borderBottomWidth: 1,
    borderBottomColor: Colors.gray2,
  },
  borderless: { borderBottomWidth: 0 },
})
