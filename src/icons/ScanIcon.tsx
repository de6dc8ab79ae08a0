import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function ScanIcon({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M2.5 8.2v-2a3.7 3.7 0 0 1 3.7-3.7h2a.9.9 0 1 1 0 1.8h-2a1.9 1.9 0 0 0-1.9 1.9v2a.9.9 0 1 1-1.8 0m15.3-5.7a3.7 3.7 0 0 1 3.7 3.7v2a.9.9 0 1 1-1.8 0v-2a1.9 1.9 0 0 0-1.9-1.9h-2a.9.9 0 1 1 0-1.8Zm-11.6 19a3.7 3.7 0 0 1-3.7-3.7v-2a.9.9 0 0 1 1.8 0v2a1.9 1.9 0 0 0 1.9 1.9h2a.9.9 0 0 1 0 1.8Zm15.3-5.7v2a3.7 3.7 0 0 1-3.7 3.7h-2a.9.9 0 0 1 0-1.8h2a1.9 1.9 0 0 0 1.9-1.9v-2a.9.9 0 0 1 1.8 0"
        fill={color}
      />
    </Svg>
  )
}
