import { useTranslation } from 'react-i18next'
import { View } from 'react-native'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { useSelector } from 'src/store/hooks'
import { isPayingSelector } from 'src/transactions/selectors'

/** Why a payment has to wait while something else that the wallet has sent is on its way. */
export default function TurnNotice() {
  const { t } = useTranslation()
  return (
    useSelector(isPayingSelector) && (
      // While the button is off nothing else takes the focus, and keys must scroll the screen.
      <View tabIndex={0}>
        <InLineNotification
          variant={NotificationVariant.Info}
          description={t('anotherPaymentFirst')}
          testID="TurnNotice"
        />
      </View>
    )
  )
}
