import type { StyleProp, ViewStyle } from 'react-native'
import { currentUserRecipientSelector } from 'src/account/selectors'
import ContactCircle from 'src/components/ContactCircle'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'

interface Props {
  size?: number
  style?: StyleProp<ViewStyle>
}

/** The user's own picture. */
export default function ContactCircleSelf({ size, style }: Props) {
  return (
    <ContactCircle
      recipient={useSelector(currentUserRecipientSelector)}
      size={size}
      style={style}
      backgroundColor={Colors.gray1}
      borderColor={Colors.gray2}
      foregroundColor={Colors.black}
    />
  )
}
