import { memo } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Touchable, { type TouchableProps } from 'src/components/Touchable'
import Times from 'src/icons/Times'
import { Colors } from 'src/styles/colors'
import { iconHitslop } from 'src/styles/styles'

interface Props
  extends Pick<TouchableProps, 'onPress' | 'accessibilityLabel' | 'tabIndex' | 'testID'> {
  solid?: boolean
  /** The diameter in points. */
  size?: number
  activeColor?: string
  inactiveColor?: string
  disabled?: boolean
  borderWidth?: number
  style?: StyleProp<ViewStyle>
}

/** A cross in a circle. */
export default memo(function CircleButton({
  solid = false,
  size = 50,
  activeColor = Colors.accent,
  inactiveColor = Colors.accentDisabled,
  disabled = false,
  borderWidth = 0,
  style,
  ...touchableProps
}: Props) {
  const color = disabled ? inactiveColor : activeColor
  return (
    <View style={[styles.row, style]}>
      <Touchable
        {...touchableProps}
        disabled={disabled}
        hitSlop={iconHitslop}
        borderless
        style={[
          styles.circle,
          {
            width: size,
            height: size,
            borderRadius: Math.floor(size / 2),
            backgroundColor: solid ? color : 'transparent',
            borderColor: color,
            borderWidth,
          },
        ]}
      >
        <Times height={Math.floor(size * 0.4)} color={solid ? Colors.white : color} />
      </Touchable>
    </View>
  )
})

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', alignItems: 'center' },
  circle: { alignItems: 'center', justifyContent: 'center' },
})
