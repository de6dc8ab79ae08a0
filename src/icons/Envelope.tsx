import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

export function Envelope({ size = 24, color = Colors.gray3 }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
      <Path
        d="m2.46 8.88 7.9-6a2.7 2.7 0 0 1 3.29.01l7.89 5.99a.9.9 0 0 1 .36.72v8.2a3.7 3.7 0 0 1-3.7 3.7H5.8a3.7 3.7 0 0 1-3.7-3.7V9.57a.9.9 0 0 1 .15-.47l.01-.01a.9.9 0 0 1 .2-.21m10.33 5.28 6.67-4.6-6.91-5.25a.9.9 0 0 0-1.11.01l-6.9 5.24 6.67 4.6a1.4 1.4 0 0 0 1.58 0M3.9 17.8a1.9 1.9 0 0 0 1.9 1.9h12.4a1.9 1.9 0 0 0 1.9-1.9v-6.49l-6.29 4.33a3.2 3.2 0 0 1-3.62 0L3.9 11.31Z"
        fill={color}
      />
    </Svg>
  )
}

export default memo(Envelope)
