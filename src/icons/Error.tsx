import { type StyleProp, View, type ViewStyle } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'
import { getSizing } from 'src/styles/getSizing'

interface Props {
  color?: string
  /** The height is always the same. */
  width?: number
  style?: StyleProp<ViewStyle>
}

const defaultWidth = getSizing()

export default function ErrorIcon({ color = Colors.white, width = defaultWidth, style }: Props) {
  return (
    <View style={style}>
      <Svg width={width} height={width} viewBox="0 0 16 16" fill="none">
        <Circle cx="8" cy="8" r="6.5" stroke={Colors.white} />
        <Path
          d="M8 6.94 10.3 4.64 11.36 5.7 9.06 8l2.3 2.3-1.06 1.06L8 9.06l-2.3 2.3-1.06-1.06L6.94 8l-2.3-2.3L5.7 4.64Z"
          fill={color}
        />
      </Svg>
    </View>
  )
}
