import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Attention from 'src/icons/Attention'
import Checkmark from 'src/icons/Checkmark'
import CircledIcon from 'src/icons/CircledIcon'
import ClockIcon from 'src/icons/ClockIcon'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { statusLooks } from 'src/transactions/feed/details/statusLooks'
import { TransactionStatus } from 'src/transactions/types'

interface Props {
  status: TransactionStatus
  testID?: string
}

export default function TransactionStatusIndicator({ status, testID }: Props) {
  const { t } = useTranslation()
  const { badge, color, backgroundColor } = statusLooks[status]
  return (
    <View style={styles.row} testID={testID}>
      <CircledIcon radius={20} backgroundColor={backgroundColor}>
        {status === TransactionStatus.Complete && (
          <Checkmark width={16} height={16} color={color} />
        )}
        {status === TransactionStatus.Pending && <ClockIcon width={16} height={16} color={color} />}
        {status === TransactionStatus.Failed && <Attention size={16} color={color} />}
      </CircledIcon>
      <Text style={[typeScale.labelXSmall, { color }]}>{t(badge)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Tiny4 },
})
