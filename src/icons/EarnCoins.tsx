import { memo } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  color?: ColorValue
  testID?: string
}

function EarnCoins({ size = 24, color = Colors.accent, testID = 'EarnCoins' }: Props) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" testID={testID} fill="none">
      <Path
        d="M8.85 7A6.6 6.6 0 1 1 17 15.15v-.05A8.1 8.1 0 0 0 8.9 7Zm-6.64 6.86a6.8 6.8 0 0 1 13.38 2.48 6.8 6.8 0 0 1-13.38-2.48m1.77 2.15a5 5 0 0 0 9.84-1.82 5 5 0 0 0-9.84 1.82"
        fill={color}
      />
    </Svg>
  )
}

export default memo(EarnCoins)
