import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function OpenLinkIcon({ size = 12, color = Colors.white }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 12 12" fill="none">
      <Path
        d="M10.3 1.15a.55.55 0 0 1 .55.55v3.1a.55.55 0 0 1-1.1 0V3.03L6.19 6.59a.55.55 0 0 1-.78-.78l3.56-3.56H7.2a.55.55 0 0 1 0-1.1Zm-7 1.4a.95.95 0 0 0-.95.95v5.2a.95.95 0 0 0 .95.95h5.2a.95.95 0 0 0 .95-.95V7a.55.55 0 0 1 1.1 0v1.7a2.05 2.05 0 0 1-2.05 2.05H3.3A2.05 2.05 0 0 1 1.25 8.7V3.5A2.05 2.05 0 0 1 3.3 1.45H5a.55.55 0 0 1 0 1.1Z"
        fill={color}
      />
    </Svg>
  )
}
