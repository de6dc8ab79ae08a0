import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function ComingSoon({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M6.44 10.49a8.3 8.3 0 0 1 16.32 3.02 8.3 8.3 0 0 1-16.32-3.02m1.77 2.69a6.5 6.5 0 0 0 12.78-2.36 6.5 6.5 0 0 0-12.78 2.36M15.5 8v3.7l2.17 1.33a.9.9 0 1 1-.94 1.54l-2.6-1.6a.9.9 0 0 1-.43-.77V8a.9.9 0 0 1 1.8 0M2.3 7.5H5a.9.9 0 0 1 0 1.8H2.3a.9.9 0 1 1 0-1.8m1.8 3.6a.9.9 0 0 1 0 1.8H1.4a.9.9 0 0 1 0-1.8Zm-1.8 3.6H5a.9.9 0 1 1 0 1.8H2.3a.9.9 0 1 1 0-1.8"
        fill={color}
      />
    </Svg>
  )
}
