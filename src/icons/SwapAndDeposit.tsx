import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
}

function SwapAndDeposit({ color }: Props) {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
      <Path
        d="m14.38 5.65-.45 3.45h3.77a1.8 1.8 0 0 1 1.39 2.94l-6.29 7.69a1.8 1.8 0 0 1-3.18-1.38l.45-3.45H6.3a1.8 1.8 0 0 1-1.39-2.94l6.29-7.69a1.8 1.8 0 0 1 3.18 1.38M6.3 13.1h3.77a1.8 1.8 0 0 1 1.79 2.03l-.46 3.46 6.3-7.69h-3.77a1.8 1.8 0 0 1-1.79-2.03l.46-3.46Z"
        fill={color}
      />
    </Svg>
  )
}

export default memo(SwapAndDeposit)
