import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import Colors from 'src/styles/colors'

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
        d="M36.57 34.03a.8.8 0 0 1-1.14 1.14L5.03 4.77a.8.8 0 0 1 1.14-1.14Zm-1.45-3.28-1.18-1.18a2.88 2.88 0 0 0 .06-.14l.03-.06-3.98-3.79a1.59 1.59 0 0 0-.35-.25l-1.66-1.66a3.2 3.2 0 0 1 3.11.75l3.05 2.9V11.6a2.8 2.8 0 0 0-2.8-2.8H13.17l-1.6-1.6H31.4a4.4 4.4 0 0 1 4.4 4.4v16.8a4.4 4.4 0 0 1-.68 2.35m-5.49.45 1.6 1.6H8.6a4.4 4.4 0 0 1-4.4-4.4V11.6a4.4 4.4 0 0 1 1.99-3.68l.1-.06 1.18 1.18A2.8 2.8 0 0 0 5.8 11.6v14.51l6.15-5.89a3.2 3.2 0 0 1 4.4 0l7.27 7.07 1.1-1 1.13 1.13-1.08.99 2.69 2.62a.8.8 0 0 1 .13.17Zm-5.3-17.21a3.3 3.3 0 0 1 6.14 2.42 3.3 3.3 0 0 1-6.14-2.42m1.49 1.84a1.7 1.7 0 0 0 3.16-1.26 1.7 1.7 0 0 0-3.16 1.26m-2.85 13.06-7.72-7.51a1.6 1.6 0 0 0-2.2 0l-7.1 6.8a.8.8 0 0 1-.15.11v.11a2.8 2.8 0 0 0 2.8 2.8h16.74l-2.21-2.15a.8.8 0 0 1-.16-.16"
        fill={color}
      />
    </Svg>
  )
}

export default ImageErrorIcon
