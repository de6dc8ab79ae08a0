import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

export function Face({ color = Colors.white }: { color?: ColorValue }) {
  return (
    <Svg width={24} height={24} testID="FaceBiometryIcon" fill="none">
      <Path
        d="M2.17 10.18a10 10 0 0 1 19.66 3.64 10 10 0 0 1-19.66-3.64m1.77 3.31a8.2 8.2 0 0 0 16.12-2.98 8.2 8.2 0 0 0-16.12 2.98"
        fill={color}
        fillRule="evenodd"
      />
      <Path
        d="M7.25 9.9a1.15 1.15 0 0 1 2.3 0 1.15 1.15 0 0 1-2.3 0m7.2 0a1.15 1.15 0 0 1 2.3 0 1.15 1.15 0 0 1-2.3 0"
        fill={color}
      />
      <Path
        d="M13.05 8.6v3.8a.75.75 0 0 1-.75.75h-1.2a.75.75 0 1 1 0-1.5h.45V8.6a.75.75 0 0 1 1.5 0m-3.59 6.7a4.45 4.45 0 0 0 5.71-.53.75.75 0 1 1 1.06 1.06 5.95 5.95 0 0 1-8.46 0 .75.75 0 0 1 1.06-1.06 4.44 4.44 0 0 0 .63.53"
        fill={color}
        fillRule="evenodd"
      />
    </Svg>
  )
}

export default memo(Face)
