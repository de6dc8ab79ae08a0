import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents, HomeEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { evenLines, typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { getAddressChunks } from 'src/web3/address'
import { copyAddress } from 'src/web3/copyAddress'

const copyEvents = {
  [Screens.TransactionDetailsScreen]: HomeEvents.transaction_feed_address_copy,
  [Screens.ExternalExchanges]: FiatExchangeEvents.cico_cash_out_copy_address,
  [Screens.SettingsMenu]: HomeEvents.profile_address_copy,
} as const

interface Props {
  address: string
  touchDisabled?: boolean
  /** The screen that shows it, which decides the event of a copy. */
  location?: Screens
}

/** An address in groups of four, as people compare it. A tap copies it. */
export default function AccountNumber({ address, touchDisabled, location }: Props) {
  const { t } = useTranslation()
  const copy = () => {
    if (!address) return
    void copyAddress(address)
    const event = copyEvents[location as keyof typeof copyEvents]
    if (event) AppAnalytics.track(event)
  }
  const display = (
    <Text style={[styles.address, evenLines]} testID="AccountNumber">
      {`0x ${getAddressChunks(address).join(' ')}`}
    </Text>
  )
  if (touchDisabled) return display
  return (
    <Touchable onPress={copy} onLongPress={copy} testID="CopyAddressToClipboard">
      {display}
      <Text style={styles.link}>{t('tapToCopy')}</Text>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  address: { ...typeScale.bodySmall, color: Colors.black },
  link: {
    ...typeScale.labelSmall,
    color: Colors.gray4,
    textDecorationLine: 'underline',
    marginTop: Spacing.Smallest8,
  },
})
