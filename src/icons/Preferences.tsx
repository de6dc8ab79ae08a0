import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function Preferences({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M6.1 5.02a3.3 3.3 0 0 1 0 6.36v8.82a.9.9 0 0 1-1.8 0v-8.82a3.3 3.3 0 0 1 0-6.36V3.8a.9.9 0 0 1 1.8 0Zm5 7.4V3.8a.9.9 0 0 1 1.8 0v8.62a3.3 3.3 0 0 1 0 6.36v1.42a.9.9 0 0 1-1.8 0v-1.42a3.3 3.3 0 0 1 0-6.36m6.8-7.4V3.8a.9.9 0 0 1 1.8 0v1.22a3.3 3.3 0 0 1 0 6.36v8.82a.9.9 0 0 1-1.8 0v-8.82a3.3 3.3 0 0 1 0-6.36M3.7 8.2a1.5 1.5 0 0 0 3 0 1.5 1.5 0 0 0-3 0m13.6 0a1.5 1.5 0 0 0 3 0 1.5 1.5 0 0 0-3 0m-6.69 7.95a1.5 1.5 0 0 0 2.79-1.1 1.5 1.5 0 0 0-2.79 1.1"
        fill={color}
      />
    </Svg>
  )
}
