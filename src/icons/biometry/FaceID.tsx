import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

export function FaceID({ color = Colors.white }: { color?: ColorValue }) {
  return (
    <Svg width={24} height={24} testID="FaceIDBiometryIcon" fill="none">
      <Path
        d="M2.05 7.6V5.7A3.65 3.65 0 0 1 5.7 2.05h1.9a.85.85 0 1 1 0 1.7H5.7A1.95 1.95 0 0 0 3.75 5.7v1.9a.85.85 0 0 1-1.7 0M18.3 2.05a3.65 3.65 0 0 1 3.65 3.65v1.9a.85.85 0 1 1-1.7 0V5.7a1.95 1.95 0 0 0-1.95-1.95h-1.9a.85.85 0 0 1 0-1.7ZM9.15 10.3a.85.85 0 0 1-1.7 0V8.7a.85.85 0 1 1 1.7 0Zm4-1.6v3.9a.85.85 0 0 1-.85.85h-1.2a.85.85 0 0 1 0-1.7h.35V8.7a.85.85 0 0 1 1.7 0m3.4 0v1.6a.85.85 0 1 1-1.7 0V8.7a.85.85 0 0 1 1.7 0m-6.12 7a4.05 4.05 0 0 0 4.38-.81.85.85 0 1 1 1.18 1.22 5.75 5.75 0 0 1-7.98 0 .85.85 0 1 1 1.18-1.22 4.02 4.02 0 0 0 1.24.81M5.7 21.95a3.65 3.65 0 0 1-3.65-3.65v-1.9a.85.85 0 0 1 1.7 0v1.9a1.95 1.95 0 0 0 1.95 1.95h1.9a.85.85 0 0 1 0 1.7Zm16.25-5.55v1.9a3.65 3.65 0 0 1-3.65 3.65h-1.9a.85.85 0 0 1 0-1.7h1.9a1.95 1.95 0 0 0 1.95-1.95v-1.9a.85.85 0 1 1 1.7 0"
        fill={color}
        fillRule="evenodd"
      />
    </Svg>
  )
}

export default memo(FaceID)
