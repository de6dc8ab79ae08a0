import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { TransactionDetailsEvents } from 'src/analytics/Events'
import RowDivider from 'src/components/RowDivider'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { useDatetimeDisplayString } from 'src/i18n/useDatetimeDisplayString'
import ArrowRightThick from 'src/icons/ArrowRightThick'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'
import { explorerPageOf } from 'src/transactions/feed/details/explorer'
import TransactionPrimaryAction from 'src/transactions/feed/details/TransactionPrimaryAction'
import TransactionStatusIndicator from 'src/transactions/feed/details/TransactionStatusIndicator'
import { type TokenTransaction, TransactionStatus } from 'src/transactions/types'

interface Props {
  transaction: TokenTransaction
  title?: string
  subtitle?: string
  /** Offered when the transaction has failed. */
  retryHandler?: () => void
  children?: ReactNode
}

/** What the details of all transactions share: when it was, how it went, and its explorer's page. */
export default function TransactionDetails({
  transaction,
  title,
  subtitle,
  retryHandler,
  children,
}: Props) {
  const { t } = useTranslation()
  const { type, status, timestamp } = transaction
  const time = useDatetimeDisplayString(timestamp)
  const page = explorerPageOf(transaction)
  const openExplorer =
    page &&
    (() => {
      navigate(Screens.WebViewScreen, { uri: page.uri })
      AppAnalytics.track(TransactionDetailsEvents.transaction_details_tap_block_explorer, {
        transactionType: type,
        transactionStatus: status,
      })
    })
  const primaryHandler = status === TransactionStatus.Failed ? retryHandler : openExplorer

  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.scrolled}>
      <SafeAreaView edges={['bottom']}>
        <Text style={styles.title} accessibilityRole="header">
          {title}
        </Text>
        {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
        <Text style={styles.small}>{time}</Text>
        <View style={styles.status}>
          <TransactionStatusIndicator status={status} />
          {primaryHandler && (
            <TransactionPrimaryAction
              status={status}
              type={type}
              onPress={primaryHandler}
              testID="transactionDetails/primaryAction"
            />
          )}
        </View>
        <View style={styles.content}>{children}</View>
        {page && (
          <>
            <RowDivider />
            <Touchable
              style={styles.link}
              hitSlop={linkHitSlop}
              onPress={openExplorer}
              testID="transactionDetails/blockExplorerLink"
            >
              <Text style={styles.small}>{t(page.linkText)}</Text>
              <ArrowRightThick size={16} />
            </Touchable>
          </>
        )}
      </SafeAreaView>
    </ScrollView>
  )
}

const linkHitSlop = { top: 6, bottom: 6 }

const styles = StyleSheet.create({
  screen: { backgroundColor: Colors.white },
  scrolled: { ...readable, flexGrow: 1, padding: Spacing.Thick24 },
  title: typeScale.titleSmall,
  subtitle: typeScale.bodyXSmall,
  small: { ...typeScale.bodyXSmall, color: Colors.gray3, flexShrink: 1 },
  status: {
    minHeight: 42,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
  },
  content: { marginTop: Spacing.Large32 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Tiny4,
    paddingVertical: Spacing.Smallest8,
  },
})
