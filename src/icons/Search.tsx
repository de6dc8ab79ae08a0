import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  width?: number
  height?: number
  color?: ColorValue
}

function Search({ width = 14, height = 15, color = Colors.gray3 }: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 14 15" fill="none">
      <Path
        d="m10.57 9.92 2.98 3.17a.75.75 0 0 1-1.1 1.02l-2.97-3.16a5.75 5.75 0 0 1-6.76-9.3 5.75 5.75 0 0 1 7.85 8.27M1.85 6.3a4.25 4.25 0 0 0 8.5 0 4.25 4.25 0 0 0-8.5 0"
        fill={color}
        fillRule="evenodd"
      />
    </Svg>
  )
}

export default memo(Search)
