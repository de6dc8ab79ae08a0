import type BigNumber from 'bignumber.js'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { FormatType } from 'src/components/connected/CurrencyDisplay'
import FeeAmount from 'src/components/connected/FeeAmount'
import LineItemRow from 'src/components/LineItemRow'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { chooseAgain } from 'src/fiatconnect/chosenQuote'
import type { DisplayAmounts } from 'src/fiatconnect/review/getDisplayAmounts'
import type { TransferParams } from 'src/fiatconnect/routes'
import type { ChosenQuote } from 'src/fiatconnect/types'
import { CryptoAmount, FiatAmount } from 'src/fiatExchanges/amounts'
import { CICOFlow } from 'src/fiatExchanges/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props extends TransferParams {
  amounts: DisplayAmounts
}

export const textsOf = (flow: CICOFlow) =>
  `fiatConnectReviewScreen.${flow === CICOFlow.CashIn ? 'cashIn' : 'cashOut'}` as const

function Amount({
  quote,
  isCrypto,
  ...props
}: {
  quote: ChosenQuote
  isCrypto: boolean
  amount: BigNumber
  testID: string
}) {
  return isCrypto ? (
    <CryptoAmount {...props} tokenId={quote.getTokenId()} />
  ) : (
    <FiatAmount {...props} currency={quote.getFiatType()} />
  )
}

const received = ({ flow, normalizedQuote, amounts }: Props, testID: string) => (
  <Amount
    quote={normalizedQuote}
    isCrypto={flow === CICOFlow.CashIn}
    amount={amounts.receiveAmount}
    testID={testID}
  />
)

export function ReceiveSection(props: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.section}>
      <LineItemRow
        title={t('fiatConnectReviewScreen.receiveAmount')}
        amount={received(props, 'receive-amount')}
        textStyle={styles.strong}
      />
    </View>
  )
}

/** @param props.networkFeeStatus where the estimate of a sale's network fee stands */
export function TransactionDetailsSection(props: Props & { networkFeeStatus?: string }) {
  const { flow, normalizedQuote: quote, amounts, networkFeeStatus } = props
  const { t } = useTranslation()
  const paid = (amount: BigNumber, testID: string) => (
    <Amount quote={quote} isCrypto={flow === CICOFlow.CashOut} amount={amount} testID={testID} />
  )
  const fee = (amount: BigNumber) =>
    flow === CICOFlow.CashOut ? (
      <FeeAmount amount={amount} tokenId={quote.getTokenId()} form="token" testID="txDetails-fee" />
    ) : (
      paid(amount, 'txDetails-fee')
    )
  const isLoading = networkFeeStatus === 'loading'
  const hasError = networkFeeStatus === 'error'
  const names: Partial<Record<string, string>> = {
    cUSD: t('celoDollar'),
    cEUR: t('celoEuro'),
    cREAL: t('celoReal'),
    CELO: 'CELO',
  }

  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.heading}>
        {t('fiatConnectReviewScreen.transactionDetails')}
      </Text>
      <LineItemRow
        title={t(`${textsOf(flow)}.transactionDetailsAmount`)}
        amount={paid(amounts.total, 'txDetails-total')}
      />
      <LineItemRow
        title={t(`${textsOf(flow)}.transactionDetailsAmountConverted`)}
        amount={paid(amounts.totalMinusFee, 'txDetails-converted')}
        textStyle={styles.minor}
      />
      {amounts.fee && (
        <LineItemRow
          title={t('feeEstimate')}
          amount={!isLoading && !hasError && fee(amounts.fee)}
          isLoading={isLoading}
          hasError={hasError}
          textStyle={styles.minor}
          testID="feeEstimateRow"
        />
      )}
      <LineItemRow
        title={
          <Text>
            {names[quote.getCryptoType()] ?? t('total')}
            {' @ '}
            <FiatAmount
              amount={amounts.exchangeRate}
              currency={quote.getFiatType()}
              formatType={FormatType.ExchangeRate}
              testID="txDetails-exchangeRate"
            />
          </Text>
        }
        amount={received(props, 'txDetails-receive')}
        textStyle={styles.minor}
      />
    </View>
  )
}

export function PaymentMethodSection({ flow, normalizedQuote, fiatAccount }: TransferParams) {
  const { t } = useTranslation()
  const providerName = normalizedQuote.getProviderName()
  return (
    <Touchable onPress={() => chooseAgain(normalizedQuote)} style={styles.section}>
      <Text style={styles.heading}>{t(`${textsOf(flow)}.paymentMethodHeader`)}</Text>
      <Text style={styles.account} testID="paymentMethod-text">
        {fiatAccount.accountName}
      </Text>
      <Text style={styles.minor} testID="paymentMethod-via">
        {t('fiatConnectReviewScreen.paymentMethodVia', { providerName })}
      </Text>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  section: {
    marginHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Regular16,
    borderBottomWidth: 1,
    borderBottomColor: Colors.gray2,
  },
  heading: { ...typeScale.labelSmall, color: Colors.gray4, marginBottom: Spacing.Tiny4 },
  strong: typeScale.labelSemiBoldLarge,
  account: typeScale.labelMedium,
  minor: { ...typeScale.bodySmall, color: Colors.gray4 },
})
