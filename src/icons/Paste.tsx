import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  width?: number
  height?: number
  color?: ColorValue
}

function Paste({ width = 28, height = 28, color = Colors.gray5 }: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 32 32" fill="none">
      <Path
        d="M16.6 4h2A3.4 3.4 0 0 1 22 7.12a1 1 0 0 1-2 .16A1.4 1.4 0 0 0 18.6 6h-2a1 1 0 0 1 0-2M4 7.4A3.4 3.4 0 0 1 7.4 4a1 1 0 0 1 0 2A1.4 1.4 0 0 0 6 7.4a1 1 0 1 1-2 0M10.6 4h2.8a1 1 0 0 1 0 2h-2.8a1 1 0 0 1 0-2M6 10.6v2.8a1 1 0 0 1-2 0v-2.8a1 1 0 0 1 2 0m5 1.8a2.4 2.4 0 0 1 2.4-2.4h11.2a2.4 2.4 0 0 1 2.4 2.4v9.2h-5a1.4 1.4 0 0 0-1.4 1.4v5h-7.2a2.4 2.4 0 0 1-2.4-2.4Zm-5 7a1 1 0 0 1-.2.6 1 1 0 0 1 .2.52 1.4 1.4 0 0 0 1.51 1.28 1 1 0 0 1 .18 2A3.4 3.4 0 0 1 4 20.68a1 1 0 0 1 .2-.68 1 1 0 0 1-.2-.6v-2.8a1 1 0 0 1 2 0Zm16.7 3.8h3.02a.2.2 0 0 1 .14.34l-3.32 3.32a.2.2 0 0 1-.34-.14V23.7a.5.5 0 0 1 .5-.5"
        fill={color}
      />
    </Svg>
  )
}

export default memo(Paste)
