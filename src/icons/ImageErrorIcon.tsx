import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
  testID?: string
}

export function ImageErrorIcon({
  size = 88,
  color = Colors.gray3,
  testID = 'ImageErrorIcon',
}: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 40 40" testID={testID} fill="none">
      <Path
        d="M36.57 34.03a.8.8 0 0 1-1.14 1.14L5.03 4.77a.8.8 0 0 1 1.14-1.14Zm-1.45-3.28-1.18-1.18a2.81 2.81 0 0 0 .26-1.17v-4.27l-2.05-1.95a1.6 1.6 0 0 0-2.19-.01l-1.71 1.71-1.13-1.13 1.71-1.72.02-.01a3.2 3.2 0 0 1 4.4 0l.95.9V11.6a2.8 2.8 0 0 0-2.8-2.8H13.17l-1.6-1.6H31.4a4.4 4.4 0 0 1 4.4 4.4v16.8a4.4 4.4 0 0 1-.68 2.35m-5.49.45 1.6 1.6H8.6a4.4 4.4 0 0 1-4.4-4.4V11.6a4.4 4.4 0 0 1 1.99-3.68l.1-.06 1.18 1.18A2.8 2.8 0 0 0 5.8 11.6v14.51l6.15-5.89a3.2 3.2 0 0 1 4.4 0l11.11 10.81a.8.8 0 0 1 .13.17Zm-7.11-18.34a3.1 3.1 0 0 1 5.76 2.28 3.1 3.1 0 0 1-5.76-2.28m1.49 1.69a1.5 1.5 0 0 0 2.78-1.1 1.5 1.5 0 0 0-2.78 1.1M5.8 28.4a2.8 2.8 0 0 0 2.8 2.8h16.74l-10.09-9.82a1.6 1.6 0 0 0-2.2 0l-7.1 6.8a.8.8 0 0 1-.15.11Z"
        fill={color}
      />
    </Svg>
  )
}

export default ImageErrorIcon
