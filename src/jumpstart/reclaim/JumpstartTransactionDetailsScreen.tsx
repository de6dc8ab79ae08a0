/*
 * Renders the detail view of one jumpstart transaction taken from the route params. The
 * transaction is first mapped to a subject, and the subject drives both the reclaim state and the
 * sent or received wording, while the amounts come from the transaction itself. A single reclaim
 * object feeds the button and both error toasts, so they all reflect the same attempt.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { NotificationVariant } from 'src/components/InLineNotification'
import Toast from 'src/components/Toast'
import AmountCard from 'src/jumpstart/AmountCard'
import { useSubject } from 'src/jumpstart/reclaim/pendingReclaim'
import ReclaimButton from 'src/jumpstart/reclaim/ReclaimButton'
import { useReclaim } from 'src/jumpstart/reclaim/useReclaim'
import { useTokenOrLog } from 'src/jumpstart/useTokenOrLog'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { Spacing } from 'src/styles/styles'
import TransactionDetails from 'src/transactions/feed/details/TransactionDetails'
import TransferLines from 'src/transactions/feed/details/TransferLines'
import { TokenTransactionTypeV2 } from 'src/transactions/types'

type Props = NativeStackScreenProps<StackParamList, Screens.JumpstartTransactionDetailsScreen>

/**
 * Kept at module level so TransferLines receives the same object on each render.
 */
const testIds = {
  line: 'JumpstartContent/TokenDetails',
  amount: 'JumpstartContent/AmountValue',
  rate: 'JumpstartContent/transactionTokenExchangeRate',
  localAmount: 'JumpstartContent/AmountSentValueFiat',
}

function contactSupport() {
  // Both toasts share this handler and the event carries no properties, so analytics can't tell a
  // failed status load from a failed reclaim.
  AppAnalytics.track(JumpstartEvents.jumpstart_reclaim_contact_support)
  navigate(Screens.SupportContact)
}

/** Money that went into a link or came out of one. What nobody has claimed is taken back here. */
export default function JumpstartTransactionDetailsScreen({ route }: Props) {
  const { transaction } = route.params
  const { t } = useTranslation()
  const token = useTokenOrLog(transaction.amount.tokenId, 'JumpstartTransactionDetailsScreen')
  const subject = useSubject(transaction)
  const reclaim = useReclaim(subject)
  // Picks the wording only: a Sent subject gives feedItemJumpstartTitle and amountSent, any other
  // type gives the received texts. The retry handler below tests transaction.type instead, so the
  // two checks are not interchangeable if the subject is a different transaction.
  const isLink = subject.type === TokenTransactionTypeV2.Sent
  // Passed as the retry handler for Sent transactions. It opens the amount screen without params,
  // so nothing from this transaction is carried over or resent.
  const makeAnother = () => navigate(Screens.JumpstartEnterAmount)

  // Must stay below the hooks, since React needs the same hooks to run on each render whether or
  // not the token is found. Without a token the toasts are not rendered either.
  if (!token) return null
  return (
    <>
      <TransactionDetails
        transaction={transaction}
        title={isLink ? t('feedItemJumpstartTitle') : t('feedItemJumpstartReceivedSubtitle')}
        retryHandler={transaction.type === TokenTransactionTypeV2.Sent ? makeAnother : undefined}
      >
        <View style={styles.card}>
          <AmountCard token={token} amount={transaction.amount.value}>
            {reclaim.isDeposit && <ReclaimButton reclaim={reclaim} />}
          </AmountCard>
        </View>
        <TransferLines
          transfer={transaction}
          title={isLink ? t('amountSent') : t('amountReceived')}
          testIds={testIds}
        />
      </TransactionDetails>
      <Toast
        showToast={reclaim.loadHasFailed}
        variant={NotificationVariant.Error}
        title={t('jumpstartReclaim.fetchStatusError.title')}
        description={t('jumpstartReclaim.fetchStatusError.description')}
        ctaLabel={t('jumpstartReclaim.fetchStatusError.retryCta')}
        onPressCta={reclaim.loadAgain}
        ctaLabel2={t('contactSupport')}
        onPressCta2={contactSupport}
        testID="JumpstartContent/ErrorNotification/FetchReclaimStatus"
      />
      <Toast
        showToast={reclaim.hasFailed}
        variant={NotificationVariant.Error}
        title={t('jumpstartReclaim.reclaimError.title')}
        description={t('jumpstartReclaim.reclaimError.description')}
        ctaLabel={t('dismiss')}
        onPressCta={reclaim.dismissError}
        ctaLabel2={t('contactSupport')}
        onPressCta2={contactSupport}
        testID="JumpstartContent/ErrorNotification/Reclaim"
      />
    </>
  )
}

// React Navigation doesn't read this static by itself; the header applies where the screen's
// registration passes it as options.
JumpstartTransactionDetailsScreen.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  card: { marginBottom: Spacing.Thick24 },
})
