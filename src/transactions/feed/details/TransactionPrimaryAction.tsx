import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import OpenLinkIcon from 'src/icons/OpenLinkIcon'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { statusLooks } from 'src/transactions/feed/details/statusLooks'
import { type TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'

interface Props {
  status: TransactionStatus
  type: TokenTransactionTypeV2
  onPress: () => void
  testID?: string
}

export default function TransactionPrimaryAction({ status, type, onPress, testID }: Props) {
  const { t } = useTranslation()
  const { action, event, color, backgroundColor } = statusLooks[status]
  const press = () => {
    AppAnalytics.track(event, { transactionType: type, transactionStatus: status })
    onPress()
  }
  return (
    <Touchable
      style={[styles.pill, { backgroundColor }]}
      borderRadius={100}
      hitSlop={hitSlop}
      onPress={press}
      testID={testID}
    >
      <Text style={[typeScale.labelXSmall, { color }]}>{t(action)}</Text>
      {status !== TransactionStatus.Failed && <OpenLinkIcon color={color} />}
    </Touchable>
  )
}

const hitSlop = { top: 6, bottom: 6 }

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    padding: Spacing.Smallest8,
    borderRadius: 100,
  },
})
