import { type ReactNode, useState } from 'react'
import { Platform, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'
import Text from 'src/components/Text'

interface Props {
  children: ReactNode
  style?: StyleProp<TextStyle>
  testID?: string
}

/** A large amount that gets smaller where the line is too short for it, so that no digit is ever cut. */
export default function OneLineAmount({ children, style, testID }: Props) {
  const [available, setAvailable] = useState(0)
  const [needed, setNeeded] = useState(0)
  const scale = available && needed > available ? available / needed : 1
  if (Platform.OS !== 'web') {
    return (
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.shrinking, style]}
        testID={testID}
      >
        {children}
      </Text>
    )
  }
  return (
    <View
      style={styles.shrinking}
      onLayout={({ nativeEvent }) => setAvailable(nativeEvent.layout.width)}
    >
      <Text
        style={[style, styles.unbroken, { transform: [{ scale }] }]}
        onLayout={({ nativeEvent }) => setNeeded(nativeEvent.layout.width)}
        testID={testID}
      >
        {children}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  shrinking: { flexShrink: 1, minWidth: 0, pointerEvents: 'none' },
  unbroken: {
    alignSelf: 'flex-start',
    transformOrigin: 'left center',
    whiteSpace: 'nowrap',
  } as TextStyle,
})
