import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  width?: number
  height?: number
  color?: ColorValue
  /** Draws a bolder mark. */
  stroke?: boolean
  testID?: string
}

function Checkmark({
  width = 32,
  height = 32,
  color = Colors.accent,
  stroke = false,
  testID,
}: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 24 24" testID={testID} fill="none">
      <Path
        d="m9.57 16.2 8.97-9.71a.9.9 0 0 1 1.32 1.22l-9.6 10.4-.02.03a.9.9 0 0 1-1.28 0l-4.8-4.8a.9.9 0 0 1 1.28-1.28Z"
        fill={color}
        stroke={stroke ? color : undefined}
      />
    </Svg>
  )
}

export default memo(Checkmark)
