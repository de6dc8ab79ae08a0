import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
  testID?: string
}

export default function CheckCircle({ size = 24, color = Colors.black, testID }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" testID={testID} fill="none">
      <Path
        d="M2.1 12a9.9 9.9 0 0 1 19.8 0 9.9 9.9 0 0 1-19.8 0m1.8 0a8.1 8.1 0 0 0 16.2 0 8.1 8.1 0 0 0-16.2 0m6.87 1.9 4.77-5.21a.9.9 0 1 1 1.32 1.22l-5.4 5.9-.02.03a.9.9 0 0 1-1.28 0l-2.9-2.9a.9.9 0 1 1 1.28-1.28Z"
        fill={color}
      />
    </Svg>
  )
}
