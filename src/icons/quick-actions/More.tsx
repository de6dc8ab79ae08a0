import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
}

function QuickActionsMore({ color }: Props) {
  return (
    <Svg width={25} height={24} viewBox="0 0 25 24" fill="none">
      <Path
        d="M5 10.5a1.5 1.5 0 0 1 0 3 1.5 1.5 0 0 1 0-3m6 1.5a1.5 1.5 0 0 1 3 0 1.5 1.5 0 0 1-3 0m7.5 0a1.5 1.5 0 0 1 3 0 1.5 1.5 0 0 1-3 0"
        fill={color}
        stroke={color}
      />
    </Svg>
  )
}

export default memo(QuickActionsMore)
