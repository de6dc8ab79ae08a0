import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

function ArrowRightThick({ size = 24, color = Colors.gray3 }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M20.09 11.01a1.4 1.4 0 0 1 0 1.98l-6.2 6.2a1.4 1.4 0 0 1-1.98-1.98l3.81-3.81H4.5a1.4 1.4 0 0 1 0-2.8h11.22l-3.81-3.81a1.4 1.4 0 1 1 1.98-1.98Z"
        fill={color}
      />
    </Svg>
  )
}

export default memo(ArrowRightThick)
