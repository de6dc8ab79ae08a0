import type { ColorValue } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function Help({ size = 32, color = Colors.gray3 }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 32 32" fill="none" testID="Help">
      <Circle cx={16} cy={16} r={12} stroke={color} strokeWidth={2} />
      <Path
        d="M11.29 11.51a4.87 4.87 0 1 1 8.44 4.4 7.37 7.37 0 0 1-1.69 1.41c-.83.53-1.04.76-1.04 1.83a1 1 0 1 1-2 0c0-1.47.4-2.47 1.63-3.29.93-.64 1.8-1.12 2.14-2.31a2.88 2.88 0 1 0-5.55-1.52 1 1 0 0 1-1.93-.52m3.43 11.89a1.28 1.28 0 0 1 2.56 0 1.28 1.28 0 0 1-2.56 0"
        fill={color}
      />
    </Svg>
  )
}
