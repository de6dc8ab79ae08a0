import type { ColorValue } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function CrossChainIndicator({ size = 16, color = Colors.gray3 }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 16 16" fill="none">
      <Circle cx={3} cy={10.5} r={1.75} stroke={color} />
      <Circle cx={13} cy={10.5} r={1.75} fill={color} stroke={color} />
      <Path
        d="M2.64 6.91a5.45 5.45 0 0 1 10.81.99.45.45 0 1 1-.9 0 4.55 4.55 0 1 0-9.1 0 .45.45 0 1 1-.9 0 5.44 5.44 0 0 1 .09-.99"
        fill={color}
        stroke={color}
        strokeWidth={0.1}
      />
    </Svg>
  )
}
