import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function Warning({ size = 16, color = Colors.warningDark }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 20 20" fill="none">
      <Path
        d="M7.62 4.09a2.75 2.75 0 0 1 4.76 0l5.72 9.83a2.75 2.75 0 0 1-2.38 4.13H4.28a2.75 2.75 0 0 1-2.38-4.13ZM3.2 14.67a1.25 1.25 0 0 0 1.08 1.88h11.44a1.25 1.25 0 0 0 1.08-1.88l-5.72-9.82a1.25 1.25 0 0 0-2.16 0Zm7.6-3.57a.8.8 0 0 1-1.6 0V7.8a.8.8 0 0 1 1.6 0Zm-1.47 1.93a.95.95 0 0 1 1.34 1.34.95.95 0 0 1-1.34-1.34"
        fill={color}
      />
    </Svg>
  )
}
