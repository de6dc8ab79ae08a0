import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  height?: number
  color?: ColorValue
  strokeWidth?: number
}

function Times({ height = 16, color = Colors.black, strokeWidth = 2 }: Props) {
  return (
    <Svg width={height} height={height} viewBox="0 0 16 16" fill="none" testID="Times">
      <Path
        d="M2.5 2.5L13.5 13.5M13.5 2.5L2.5 13.5"
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  )
}

export default memo(Times)
