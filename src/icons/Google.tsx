import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  color?: ColorValue
}

export default function GoogleIcon({ color = Colors.black }: Props) {
  return (
    <Svg width={32} height={32} viewBox="0 0 32 32" fill="none">
      <Path
        d="M16.48 18.2v-3.28h11.04a10.53 10.53 0 0 1 .17 2.05c0 2.77-.84 5.67-2.84 7.67C22.58 27 19.72 28 16.48 28 9.9 28 4.31 22.63 4.31 16S9.9 4 16.48 4c3.17 0 5.95 1.13 8.21 3.33l-2.3 2.31a8.34 8.34 0 0 0-5.91-2.35c-4.84 0-8.6 3.92-8.6 8.72s3.76 8.72 8.6 8.72c2.35 0 4.38-.73 6.05-2.4 1.09-1.1 1.59-2.62 1.79-4.13Z"
        fill={color}
      />
    </Svg>
  )
}
