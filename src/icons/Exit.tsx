import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'

interface Props {
  color: ColorValue
}

function Exit({ color }: Props) {
  return (
    <Svg width={24} height={24} viewBox="0 0 24 24" fill="none">
      <Path
        d="M6.8 4.7a1.9 1.9 0 0 0-1.9 1.9v10.8a1.9 1.9 0 0 0 1.9 1.9h3.4a.9.9 0 1 1 0 1.8H6.8a3.7 3.7 0 0 1-3.7-3.7V6.6a3.7 3.7 0 0 1 3.7-3.7h3.4a.9.9 0 0 1 0 1.8Zm14.04 6.66a.9.9 0 0 1 0 1.28l-4.1 4.1a.9.9 0 0 1-1.28-1.28l2.57-2.56H9.8a.9.9 0 1 1 0-1.8h8.23l-2.57-2.56a.9.9 0 0 1 1.28-1.28Z"
        fill={color}
      />
    </Svg>
  )
}

export default memo(Exit)
