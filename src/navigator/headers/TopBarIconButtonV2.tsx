import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Touchable from 'src/components/Touchable'
import { Spacing } from 'src/styles/styles'

interface Props {
  icon: ReactNode
  onPress: () => void
  testID?: string
  style?: StyleProp<ViewStyle>
  containerStyle?: StyleProp<ViewStyle>
  /** What the icon means, for people who can't see it. */
  accessibilityLabel?: string
}

/** A round icon button. It records no event: its callers do so in `onPress`. */
export default function TopBarIconButtonV2({
  icon,
  onPress,
  testID,
  style,
  containerStyle,
  accessibilityLabel,
}: Props) {
  return (
    <View style={[styles.container, containerStyle]}>
      <Touchable
        borderless
        borderRadius={100}
        onPress={onPress}
        testID={testID}
        style={[styles.button, style]}
        accessibilityLabel={accessibilityLabel}
      >
        {icon}
      </Touchable>
    </View>
  )
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center' },
  // These buttons stand side by side, so their touch areas are their own and don't overlap.
  button: { padding: Spacing.Small12 },
})
