import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  color?: ColorValue
  size?: number
}

export function NavigatorHelp({ color = Colors.gray3, size = 32 }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" testID="Help" fill="none">
      <Path
        d="M2.1 12a9.9 9.9 0 0 1 19.8 0 9.9 9.9 0 0 1-19.8 0m1.8 0a8.1 8.1 0 0 0 16.2 0 8.1 8.1 0 0 0-16.2 0m4.75-4.13a3.75 3.75 0 1 1 6.22 4.09 5.58 5.58 0 0 1-1.28 1.08 2.09 2.09 0 0 0-.53.42c-.16.21-.16.53-.16.78a.9.9 0 0 1-1.8 0c0-1.36.42-2.01 1.51-2.72.86-.55 1.53-1.23 1.3-2.35a1.95 1.95 0 0 0-3.8-.12.9.9 0 0 1-1.73-.47 3.74 3.74 0 0 1 .27-.71M12 16.22a1.15 1.15 0 0 1 0 2.3 1.15 1.15 0 0 1 0-2.3"
        fill={color}
      />
    </Svg>
  )
}

export default memo(NavigatorHelp)
