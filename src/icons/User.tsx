import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function User({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M7.2 7.1a4.8 4.8 0 0 1 9.6 0 4.8 4.8 0 0 1-9.6 0m1.8 0a3 3 0 0 0 6 0 3 3 0 0 0-6 0m10.6 14.3H4.4a.9.9 0 0 1-.9-.9c0-5.1 3.79-7.1 8.5-7.1s8.5 2 8.5 7.1a.9.9 0 0 1-.9.9m-.95-1.8c-.44-3.51-3.55-4.4-6.65-4.4s-6.21.89-6.65 4.4Z"
        fill={color}
      />
    </Svg>
  )
}
