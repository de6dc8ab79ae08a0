import type { ReactNode } from 'react'
import { type ColorValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Colors } from 'src/styles/colors'

interface Props {
  /** The disc's diameter. */
  radius?: number
  backgroundColor?: ColorValue
  borderColor?: ColorValue
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

export default function CircledIcon({
  radius = 50,
  backgroundColor = Colors.accent,
  borderColor,
  style,
  children,
}: Props) {
  return (
    <View
      style={[
        styles.disc,
        { width: radius, height: radius, borderRadius: radius, backgroundColor },
        !!borderColor && { borderWidth: 1, borderColor },
        style,
      ]}
    >
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center' },
})
