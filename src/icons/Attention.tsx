import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
  testId?: string
}

export default function AttentionIcon({ size = 16, color = Colors.warningDark, testId }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 16 16" testID={testId} fill="none">
      <Path
        d="M.87 6.68a7.25 7.25 0 0 1 14.26 2.64A7.25 7.25 0 0 1 .87 6.68m1.28 2.4a5.95 5.95 0 0 0 11.7-2.16 5.95 5.95 0 0 0-11.7 2.16m6.6-.68a.75.75 0 1 1-1.5 0V4.9a.75.75 0 0 1 1.5 0ZM7.05 11a.95.95 0 0 1 1.9 0 .95.95 0 0 1-1.9 0"
        fill={color}
      />
    </Svg>
  )
}
