import type { ColorValue, StyleProp, ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'
import { getSizing } from 'src/styles/getSizing'

interface Props {
  /** At most this high and wide: the icon grows with the device's font. */
  height?: number
  color?: ColorValue
  strokeWidth?: number
  style?: StyleProp<ViewStyle>
}

export default function DownArrowIcon({
  height,
  color = Colors.gray3,
  strokeWidth = 1,
  style,
}: Props) {
  const size = getSizing(height)
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 16 16"
      fill="none"
      stroke={color}
      strokeWidth={strokeWidth}
      style={style}
      testID="downArrowIcon"
    >
      <Path d="M3 6L8 11L13 6" />
    </Svg>
  )
}
