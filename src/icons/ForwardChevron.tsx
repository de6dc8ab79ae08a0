import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  height?: number
  color?: ColorValue
}

export default function ForwardChevron({ height = 16, color = Colors.black }: Props) {
  return (
    <Svg width={height / 2} height={height} viewBox="0 0 8 16" testID="ForwardChevron" fill="none">
      <Path
        d="M7.32 7.31a1 1 0 0 1 0 1.38l-5.2 5.4a1 1 0 1 1-1.44-1.38L5.21 8 .68 3.29a1 1 0 1 1 1.44-1.38Z"
        fill={color}
        fillRule="evenodd"
      />
    </Svg>
  )
}
