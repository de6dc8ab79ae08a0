import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
}

function QuickActionsSend({ color }: Props) {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
      <Path
        d="M3.06 6.38a2.1 2.1 0 0 1 2.9-2.48l13.29 6.2a2.1 2.1 0 0 1 0 3.8L5.96 20.1a2.1 2.1 0 0 1-2.9-2.48l1.58-5.54a.29.29 0 0 0 0-.16Zm1.73-.5 1.49 5.22h6.12a.9.9 0 0 1 0 1.8H6.28l-1.49 5.22a.3.3 0 0 0 .41.35l13.29-6.2a.3.3 0 0 0 0-.54L5.2 5.53a.3.3 0 0 0-.41.35"
        fill={color}
      />
    </Svg>
  )
}

export default memo(QuickActionsSend)
