import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

interface Props {
  onPress: () => void
  text: string
  accessibilityLabel?: string
  solid?: boolean
  disabled?: boolean
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  /** An icon before the text. */
  children?: ReactNode
  testID?: string
}

export default function SmallButton({
  onPress,
  text,
  accessibilityLabel,
  solid = false,
  disabled = false,
  style,
  textStyle,
  children,
  testID,
}: Props) {
  return (
    <Touchable
      onPress={onPress}
      disabled={disabled}
      hitSlop={hitSlop}
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      style={[styles.button, solid && styles.solid, style]}
    >
      <View style={styles.content}>
        {children}
        <Text
          style={[
            styles.text,
            { color: solid ? Colors.white : Colors.accent },
            !!children && styles.besideIcon,
            textStyle,
          ]}
        >
          {text}
        </Text>
      </View>
    </Touchable>
  )
}

const hitSlop = { top: 7, right: 7, bottom: 7, left: 7 }

const styles = StyleSheet.create({
  button: {
    alignSelf: 'flex-start',
    paddingHorizontal: 16,
    paddingVertical: 5,
    borderRadius: 2,
    borderWidth: 2,
    borderColor: Colors.accent,
  },
  solid: { backgroundColor: Colors.accent },
  content: { flexDirection: 'row' },
  text: {
    ...typeScale.labelMedium,
    fontSize: 13,
    lineHeight: 20,
    textAlign: 'center',
  },
  besideIcon: { paddingLeft: 10, paddingTop: 7 },
})
