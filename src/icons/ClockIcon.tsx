import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  width?: number
  height?: number
  color?: ColorValue
}

function ClockIcon({ width = 32, height = 32, color = Colors.accent }: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 24 24" fill="none">
      <Path
        d="M2.1 12a9.9 9.9 0 0 1 19.8 0 9.9 9.9 0 0 1-19.8 0m9 8.05v-.65a.9.9 0 0 1 1.8 0v.65a8.1 8.1 0 0 0 7.15-7.15h-.65a.9.9 0 0 1 0-1.8h.65a8.1 8.1 0 0 0-7.15-7.15v.65a.9.9 0 0 1-1.8 0v-.65a8.1 8.1 0 0 0-7.15 7.15h.65a.9.9 0 0 1 0 1.8h-.65a8.1 8.1 0 0 0 7.15 7.15M12.9 8v3.68l2.46 1.44a.9.9 0 0 1-.92 1.56l-2.9-1.7a.9.9 0 0 1-.44-.78V8a.9.9 0 0 1 1.8 0"
        fill={color}
      />
    </Svg>
  )
}

export default memo(ClockIcon)
