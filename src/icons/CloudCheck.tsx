import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  width?: number
  height?: number
  color?: ColorValue
}

export default function CloudCheck({ width = 20, height = 14, color = Colors.accent }: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 20 14" fill="none">
      <Path
        d="M15.4 13.6H5l-.03-.01a4.6 4.6 0 0 1-1.02-9.04.8.8 0 0 0 .53-.44 6.1 6.1 0 0 1 11.08.1.8.8 0 0 0 .6.46 4.5 4.5 0 0 1-.76 8.93M5.01 12.09l.04.01H15.4a3 3 0 0 0 .51-5.95 2.3 2.3 0 0 1-1.72-1.33 4.6 4.6 0 0 0-8.35-.07A2.3 2.3 0 0 1 4.33 6a3.1 3.1 0 0 0 .68 6.09m4.16-2.88 3.48-3.81a.75.75 0 1 1 1.1 1l-4 4.4-.02.03a.75.75 0 0 1-1.06 0l-2.3-2.3a.75.75 0 0 1 1.06-1.06Z"
        fill={color}
      />
    </Svg>
  )
}
