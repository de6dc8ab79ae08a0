import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function EyeIcon({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" testID="EyeIcon" fill="none">
      <Path
        d="M2.04 11.82c4.35-8.7 15.57-8.7 19.92 0a.4.4 0 0 1 0 .36c-4.35 8.7-15.57 8.7-19.92 0a.4.4 0 0 1 0-.36m19.11.18c-4.09-7.87-14.21-7.87-18.3 0 4.09 7.87 14.21 7.87 18.3 0M8.7 12a3.3 3.3 0 0 1 6.6 0 3.3 3.3 0 0 1-6.6 0m.98.92a2.5 2.5 0 0 0 4.65-1.84 2.5 2.5 0 0 0-4.65 1.84"
        fill={color}
        stroke={color}
        strokeLinejoin="round"
      />
    </Svg>
  )
}
