import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function Phone({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M8.8 1.7h6.4a3.7 3.7 0 0 1 3.7 3.7v13.2a3.7 3.7 0 0 1-3.7 3.7H8.8a3.7 3.7 0 0 1-3.7-3.7V5.4a3.7 3.7 0 0 1 3.7-3.7m0 1.8a1.9 1.9 0 0 0-1.9 1.9v13.2a1.9 1.9 0 0 0 1.9 1.9h6.4a1.9 1.9 0 0 0 1.9-1.9V5.4a1.9 1.9 0 0 0-1.9-1.9Zm2 13.6h2.4a.9.9 0 0 1 0 1.8h-2.4a.9.9 0 0 1 0-1.8"
        fill={color}
      />
    </Svg>
  )
}
