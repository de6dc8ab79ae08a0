import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

function ArrowDown({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M12.9 4.5v12.83l4.66-4.67a.9.9 0 1 1 1.28 1.28l-6.2 6.2a.9.9 0 0 1-1.28 0l-6.2-6.2a.9.9 0 1 1 1.28-1.28l4.66 4.67V4.5a.9.9 0 1 1 1.8 0"
        fill={color}
      />
    </Svg>
  )
}

export default memo(ArrowDown)
