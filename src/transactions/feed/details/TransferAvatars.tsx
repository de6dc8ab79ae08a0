import { StyleSheet, View } from 'react-native'
import ContactCircle from 'src/components/ContactCircle'
import ContactCircleSelf from 'src/components/connected/ContactCircleSelf'
import CircleArrowIcon from 'src/icons/CircleArrowIcon'
import type { Recipient } from 'src/recipients/types'

/** The arrow points from the payer to the payee. */
export default function TransferAvatars({
  type,
  recipient,
}: {
  type: 'sent' | 'received'
  recipient: Recipient
}) {
  return (
    <View style={[styles.avatars, { flexDirection: type === 'sent' ? 'row-reverse' : 'row' }]}>
      <ContactCircle recipient={recipient} />
      <CircleArrowIcon style={styles.arrow} />
      <ContactCircleSelf />
    </View>
  )
}

const styles = StyleSheet.create({
  avatars: { alignItems: 'center' },
  arrow: { marginHorizontal: -8, zIndex: 1 },
})
