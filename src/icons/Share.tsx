import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
}

function Share({ size = 32, color = Colors.accent }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 32 32" fill="none">
      <Path
        d="M15.29 3.89a1 1 0 0 1 1.42 0l5.4 5.4a1 1 0 0 1-1.42 1.42L17 7.01V20.4a1 1 0 1 1-2 0V7.01l-3.69 3.7a1 1 0 1 1-1.42-1.42ZM8.8 15A1.8 1.8 0 0 0 7 16.8v7.6a1.8 1.8 0 0 0 1.8 1.8h14.4a1.8 1.8 0 0 0 1.8-1.8v-7.6a1.8 1.8 0 0 0-1.8-1.8h-1.6a1 1 0 1 1 0-2h1.6a3.8 3.8 0 0 1 3.8 3.8v7.6a3.8 3.8 0 0 1-3.8 3.8H8.8A3.8 3.8 0 0 1 5 24.4v-7.6A3.8 3.8 0 0 1 8.8 13h1.6a1 1 0 0 1 0 2Z"
        fill={color}
      />
    </Svg>
  )
}

export default memo(Share)
