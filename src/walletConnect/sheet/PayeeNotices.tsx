import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import Text from 'src/components/Text'
import { getRecipientFromAddress } from 'src/recipients/recipient'
import { recipientInfoSelector } from 'src/recipients/selectors'
import SentNotice from 'src/send/SentNotice'
import { payeeNoticeSelector } from 'src/send/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import type { NetworkId } from 'src/web3/networks'

interface Props {
  address: string
  networkId?: NetworkId
  /** In ms. */
  until?: number
  /** Or a contract that does more than take the money. */
  isPerson: boolean
}

/** All that a payment's own review says of its payee. */
export default function PayeeNotices({ address, networkId, until, isPerson }: Props) {
  const { t } = useTranslation()
  const payee = getRecipientFromAddress(address, useSelector(recipientInfoSelector))
  const notice = useSelector((state) => payeeNoticeSelector(state, payee, !!payee.contactId))
  const isNew = notice === 'unknownPayee' || notice === 'compareAddress'
  const comparesAddress = isNew && isPerson
  return (
    <>
      {(notice === 'unknownPayee' || comparesAddress) && (
        <View>
          {notice === 'unknownPayee' && <Text style={typeScale.bodySmall}>{t(notice)}</Text>}
          {comparesAddress && <Text style={styles.always}>{t('compareAddress')}</Text>}
        </View>
      )}
      {notice && !isNew && (
        <InLineNotification variant={NotificationVariant.Warning} description={t(notice)} />
      )}
      <SentNotice address={address} networkId={networkId} until={until} countsSwaps />
    </>
  )
}

const styles = StyleSheet.create({
  always: { ...typeScale.bodySmall, color: Colors.gray4 },
})
