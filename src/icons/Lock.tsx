import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  width?: number
  height?: number
  color?: ColorValue
}

export default function Lock({ width = 20, height = 20, color = Colors.accent }: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 20 20" fill="none">
      <Path
        d="M5.65 5.8a4.35 4.35 0 0 1 8.7 0v1.85h.05a2.95 2.95 0 0 1 2.95 2.95v4.8a2.95 2.95 0 0 1-2.95 2.95H5.6a2.95 2.95 0 0 1-2.95-2.95v-4.8A2.95 2.95 0 0 1 5.6 7.65h.05Zm1.5 1.85h5.7V5.8a2.85 2.85 0 0 0-5.7 0ZM5.6 9.15a1.45 1.45 0 0 0-1.45 1.45v4.8a1.45 1.45 0 0 0 1.45 1.45h8.8a1.45 1.45 0 0 0 1.45-1.45v-4.8a1.45 1.45 0 0 0-1.45-1.45Zm5.15 4.37v.88a.75.75 0 0 1-1.5 0v-.88a1.35 1.35 0 1 1 1.5 0"
        fill={color}
      />
    </Svg>
  )
}
