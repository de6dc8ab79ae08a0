import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  height?: number
  color?: ColorValue
}

export default function Refresh({ height = 16, color = Colors.black }: Props) {
  return (
    <Svg width={height} height={height} viewBox="0 0 24 24" testID="Refresh" fill="none">
      <Path
        d="M20.2 8.8a.2.2 0 0 1-.2.2h-5.2a.2.2 0 1 1 0-.4h4.22a7.8 7.8 0 1 0-.63 7.87.2.2 0 1 1 .33.23 8.2 8.2 0 1 1 .71-8.17.2.2 0 0 1 .02.07h.35v-5a.2.2 0 0 1 .4 0Z"
        fill={color}
        stroke={color}
        strokeWidth={1.5}
        strokeMiterlimit={5}
        strokeLinejoin="round"
      />
    </Svg>
  )
}
