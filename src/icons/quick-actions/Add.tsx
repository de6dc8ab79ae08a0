import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
}

function QuickActionsAdd({ color }: Props) {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
      <Path
        d="M12.9 4.8v6.3h6.3a.9.9 0 0 1 0 1.8h-6.3v6.3a.9.9 0 0 1-1.8 0v-6.3H4.8a.9.9 0 0 1 0-1.8h6.3V4.8a.9.9 0 0 1 1.8 0"
        fill={color}
      />
    </Svg>
  )
}

export default memo(QuickActionsAdd)
