import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function HiddenEyeIcon({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" testID="HiddenEyeIcon" fill="none">
      <Path
        d="m4.28 3.72 16 16a.4.4 0 1 1-.56.56l-16-16a.4.4 0 1 1 .56-.56m14.31 11.62A11.68 11.68 0 0 0 21.15 12C19.34 8.5 16.02 6.1 12 6.1a9.75 9.75 0 0 0-2.36.29l-.65-.66a10.55 10.55 0 0 1 8.9 1.36 12.24 12.24 0 0 1 4.07 4.73.4.4 0 0 1 0 .36 12.52 12.52 0 0 1-2.8 3.73Zm-3.58 2.93a10.55 10.55 0 0 1-8.9-1.36 12.24 12.24 0 0 1-4.07-4.73.4.4 0 0 1 0-.36 12.52 12.52 0 0 1 2.8-3.73l.57.57A11.68 11.68 0 0 0 2.85 12c1.81 3.5 5.13 5.9 9.15 5.9a9.75 9.75 0 0 0 2.36-.29Z"
        fill={color}
        stroke={color}
        strokeLinejoin="round"
      />
    </Svg>
  )
}
