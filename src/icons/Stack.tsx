import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export default function Stack({ size = 24, color = Colors.black }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="M11.09 2.37a1.9 1.9 0 0 1 1.82 0l6.91 3.76a1.9 1.9 0 0 1 0 3.34l-6.91 3.76a1.9 1.9 0 0 1-1.82 0L4.18 9.47a1.9 1.9 0 0 1 0-3.34ZM5.04 7.71a.1.1 0 0 0 0 .18l6.91 3.76a.1.1 0 0 0 .1 0l6.91-3.76a.1.1 0 0 0 0-.18l-6.91-3.76a.1.1 0 0 0-.1 0Zm-1.31 3.7 7.7 4.2a1.2 1.2 0 0 0 1.14 0l7.7-4.2a.9.9 0 1 1 .86 1.58l-7.7 4.2a3 3 0 0 1-2.86 0l-7.7-4.2a.9.9 0 0 1 .86-1.58m7.7 8.4a1.2 1.2 0 0 0 1.14 0l7.7-4.2a.9.9 0 1 1 .86 1.58l-7.7 4.2a3 3 0 0 1-2.86 0l-7.7-4.2a.9.9 0 0 1 .86-1.58Z"
        fill={color}
      />
    </Svg>
  )
}
