import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  width?: number
  height?: number
  color?: ColorValue
}

function Backspace({ width = 30, height = 30, color = Colors.black }: Props) {
  return (
    <Svg
      width={width}
      height={height}
      viewBox="0 0 35 18"
      fill="none"
      stroke={color}
      strokeWidth={3}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      <Path d="M11 1.5H30.5A3 3 0 0 1 33.5 4.5V13.5A3 3 0 0 1 30.5 16.5H11L2 9Z" />
      <Path d="M17.5 6L23.5 12M23.5 6L17.5 12" />
    </Svg>
  )
}

export default memo(Backspace)
