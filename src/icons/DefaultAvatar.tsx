import type { ColorValue } from 'react-native'
import CircledIcon from 'src/icons/CircledIcon'
import User from 'src/icons/User'
import { Colors } from 'src/styles/colors'

interface Props {
  foregroundColor?: ColorValue
  backgroundColor?: ColorValue
}

export default function DefaultAvatar({
  foregroundColor = Colors.white,
  backgroundColor = Colors.accent,
}: Props) {
  return (
    <CircledIcon radius={40} backgroundColor={backgroundColor}>
      <User color={foregroundColor} />
    </CircledIcon>
  )
}
