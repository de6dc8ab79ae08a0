import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  width?: number
  height?: number
  color?: ColorValue
}

function BankIcon({ width = 32, height = 32, color = Colors.accent }: Props) {
  return (
    <Svg width={width} height={height} viewBox="0 0 24 24" fill="none">
      <Path
        d="M4.67 8.89a1.7 1.7 0 0 1-.96-3.1l5.4-3.71a1.7 1.7 0 0 1 1.92 0l5.4 3.71a1.7 1.7 0 0 1-.96 3.1Zm10.8-1.6a.1.1 0 0 0 .06-.18l-5.4-3.71a.1.1 0 0 0-.12 0l-5.4 3.71a.1.1 0 0 0 .06.18Zm-6.45-1.2a1.05 1.05 0 0 1 2.1 0 1.05 1.05 0 0 1-2.1 0m-3.85 5.3v4.2a.8.8 0 0 1-1.6 0v-4.2a.8.8 0 0 1 1.6 0m5.7 4.2a.8.8 0 1 1-1.6 0v-4.2a.8.8 0 0 1 1.6 0Zm5.7-2.8-1.6 1.35v-2.75a.8.8 0 1 1 1.6 0Zm.98.49a3.1 3.1 0 1 1 3.98 4.75l-.92.77a.8.8 0 1 1-1.03-1.23l.92-.77a1.5 1.5 0 1 0-1.93-2.29l-.92.77a.8.8 0 1 1-1.02-1.23Zm.71 2.4a.8.8 0 1 1 1.03 1.23l-2.61 2.19a.8.8 0 0 1-1.03-1.23Zm-2.9 1.53-.92.77a1.5 1.5 0 0 0 1.93 2.29l.92-.77a.8.8 0 0 1 1.02 1.23l-.92.77a3.1 3.1 0 0 1-3.98-4.75l.92-.77a.8.8 0 0 1 1.03 1.23m-3.95.98a4.1 4.1 0 0 0-.05 1.6H2.17a.8.8 0 0 1 0-1.6Z"
        fill={color}
      />
    </Svg>
  )
}

export default memo(BankIcon)
