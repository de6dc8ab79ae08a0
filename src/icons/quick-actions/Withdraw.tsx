import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
}

function QuickActionsWithdraw({ color }: Props) {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
      <Path
        d="M19 3.9a3.3 3.3 0 0 1 3.3 3.3v5.6a3.3 3.3 0 0 1-3.3 3.3H8.4a3.3 3.3 0 0 1-3.3-3.3V7.2a3.3 3.3 0 0 1 3.3-3.3ZM6.9 7.2v5.6a1.5 1.5 0 0 0 1.5 1.5H19a1.5 1.5 0 0 0 1.5-1.5V7.2A1.5 1.5 0 0 0 19 5.7H8.4a1.5 1.5 0 0 0-1.5 1.5m3.8 2.8a3 3 0 0 1 6 0 3 3 0 0 1-6 0m-7.2 6.4A1.5 1.5 0 0 0 5 17.9h12.6a.9.9 0 0 1 0 1.8H5a3.3 3.3 0 0 1-3.3-3.3V8.8a.9.9 0 1 1 1.8 0Zm9-6.4a1.2 1.2 0 0 0 2.4 0 1.2 1.2 0 0 0-2.4 0"
        fill={color}
      />
    </Svg>
  )
}

export default memo(QuickActionsWithdraw)
