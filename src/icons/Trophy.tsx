import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
}

function Trophy({ color }: Props) {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
      <Path
        d="M7 2.5h10a.9.9 0 0 1 .9.9v1.1h2.5a.9.9 0 0 1 .9.9v1.4a4.7 4.7 0 0 1-3.56 4.56 5.9 5.9 0 0 1-4.84 4.47v3.87H16a.9.9 0 0 1 0 1.8H8a.9.9 0 1 1 0-1.8h3.1v-3.87a5.9 5.9 0 0 1-4.84-4.47A4.7 4.7 0 0 1 2.7 6.8V5.4a.9.9 0 0 1 .9-.9h2.5V3.4a.9.9 0 0 1 .9-.9m8.98 8.48a.9.9 0 0 1 .12-.95V4.3H7.9v5.73a.9.9 0 0 1 .12.95 4.1 4.1 0 0 0 7.96 0M6.1 9.4V6.3H4.5v.5a2.9 2.9 0 0 0 1.6 2.6m11.8 0a2.9 2.9 0 0 0 1.6-2.6v-.5h-1.6ZM10.5 8a1.5 1.5 0 0 1 3 0 1.5 1.5 0 0 1-3 0"
        fill={color}
      />
    </Svg>
  )
}

export default memo(Trophy)
