import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

function Activity({ size = 24, color = Colors.successDark }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M17.2 2.1a3.7 3.7 0 0 1 3.7 3.7v12.4a3.7 3.7 0 0 1-3.7 3.7H6.8a3.7 3.7 0 0 1-3.7-3.7V5.8a3.7 3.7 0 0 1 3.7-3.7ZM4.9 5.8v12.4a1.9 1.9 0 0 0 1.9 1.9h10.4a1.9 1.9 0 0 0 1.9-1.9V5.8a1.9 1.9 0 0 0-1.9-1.9H6.8a1.9 1.9 0 0 0-1.9 1.9M7.15 8a1.05 1.05 0 0 1 2.1 0 1.05 1.05 0 0 1-2.1 0M16 7.1a.9.9 0 1 1 0 1.8h-4.4a.9.9 0 0 1 0-1.8Zm-7.8 3.85a1.05 1.05 0 0 1 0 2.1 1.05 1.05 0 0 1 0-2.1m3.4.15H16a.9.9 0 0 1 0 1.8h-4.4a.9.9 0 1 1 0-1.8M7.15 16a1.05 1.05 0 0 1 2.1 0 1.05 1.05 0 0 1-2.1 0m8.85-.9a.9.9 0 0 1 0 1.8h-4.4a.9.9 0 1 1 0-1.8Z"
        fill={color}
      />
    </Svg>
  )
}

export default memo(Activity)
