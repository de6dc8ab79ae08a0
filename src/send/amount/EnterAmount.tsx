import type BigNumber from 'bignumber.js'
import { type ComponentType, type ReactNode, useEffect, useEffectEvent, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet, Text, type ViewProps } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SendEvents } from 'src/analytics/Events'
import type { PreparedTransactionsResult } from 'src/chain/types'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import ScreenLayout from 'src/components/ScreenLayout'
import BackButton from 'src/navigator/headers/BackButton'
import CustomHeader from 'src/navigator/headers/CustomHeader'
import AmountFields from 'src/send/amount/AmountFields'
import FeeLine from 'src/send/amount/FeeLine'
import type { ProceedArgs, ProceedComponentProps } from 'src/send/amount/SendProceed'
import { useAmountEntry } from 'src/send/amount/useAmountEntry'
import { PREPARE_AFTER_MS } from 'src/send/consts'
import PreparationNotice from 'src/send/PreparationNotice'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { feeCurrenciesSelector } from 'src/tokens/selectors'
import TokenBottomSheet from 'src/tokens/TokenBottomSheet'
import { type TokenInfo, TokenPickerOrigin } from 'src/tokens/types'
import { tokenAmountInSmallestUnit } from 'src/tokens/units'

interface Props {
  tokens: TokenInfo[]
  /** Read once; the first of `tokens` without it. */
  defaultToken?: TokenInfo
  prepareTransactionsResult?: PreparedTransactionsResult
  prepareTransactionError?: Error
  /** The amount or the token has changed: the outcome no longer holds, nor does one on its way. */
  onClearPreparedTransactions: () => void
  onRefreshPreparedTransactions: (
    amount: BigNumber,
    token: TokenInfo,
    feeCurrencies: TokenInfo[]
  ) => void
  tokenSelectionDisabled?: boolean
  onPressProceed: (args: ProceedArgs) => void
  disableProceed?: boolean
  /** Any amount but zero may proceed. */
  disableBalanceCheck?: boolean
  ProceedComponent: ComponentType<ProceedComponentProps>
  /** Between the notices and the button. */
  children?: ReactNode
}

/** The body of a screen that asks for an amount of a token. Its owner prepares the transaction. */
export default function EnterAmount(props: Props) {
  const { t } = useTranslation()
  const firstToken = props.defaultToken ?? props.tokens[0]
  if (firstToken) return <AmountForm {...props} firstToken={firstToken} />
  return (
    <Page>
      <InLineNotification
        variant={NotificationVariant.Info}
        description={t('tokenBottomSheet.noTokenInResult')}
        testID="SendEnterAmount/NoTokens"
      />
    </Page>
  )
}

function AmountForm({
  firstToken,
  tokens,
  prepareTransactionsResult: result,
  prepareTransactionError: error,
  onClearPreparedTransactions,
  onRefreshPreparedTransactions,
  tokenSelectionDisabled = false,
  onPressProceed,
  disableProceed = false,
  disableBalanceCheck = false,
  ProceedComponent,
  children,
}: Props & { firstToken: TokenInfo }) {
  const { t } = useTranslation()
  const picker = useRef<BottomSheetHandle>(null)
  const entry = useAmountEntry(firstToken)
  const { token, tokenAmount, localAmount, amountEnteredIn } = entry
  const feeCurrencies = useSelector((state) => feeCurrenciesSelector(state, token.networkId))

  const isSomething =
    !!tokenAmount && tokenAmountInSmallestUnit(tokenAmount, token.decimals) !== '0'
  const isWithinBalance = !!tokenAmount?.lte(token.balance)
  const isTooMuch = !isWithinBalance && !disableBalanceCheck
  const isPrepared = result?.type === 'possible' && result.transactions.length > 0
  const mayProceed = isSomething && (disableBalanceCheck || (isWithinBalance && isPrepared))

  const clear = useEffectEvent(onClearPreparedTransactions)
  const prepare = useEffectEvent(() => {
    if (isSomething && isWithinBalance)
      onRefreshPreparedTransactions(tokenAmount, token, feeCurrencies)
  })
  const amountValue = tokenAmount?.toFixed()
  // biome-ignore lint/correctness/useExhaustiveDependencies: another amount or token needs new transactions
  useEffect(() => {
    clear()
    const timer = setTimeout(prepare, PREPARE_AFTER_MS)
    return () => clearTimeout(timer)
  }, [amountValue, token])

  const openPicker = () => {
    Keyboard.dismiss()
    picker.current?.snapToIndex(0)
    AppAnalytics.track(SendEvents.token_dropdown_opened, {
      currentTokenId: token.tokenId,
      currentTokenAddress: token.address,
      currentNetworkId: token.networkId,
    })
  }

  const onTokenSelected = (chosen: TokenInfo) => {
    entry.chooseToken(chosen)
    picker.current?.close()
  }

  return (
    <>
      <Page
        footer={
          <ProceedComponent
            tokenAmount={tokenAmount}
            localAmount={localAmount}
            token={token}
            amountEnteredIn={amountEnteredIn}
            onPressProceed={onPressProceed}
            disabled={disableProceed || !mayProceed}
          />
        }
      >
        <AmountFields
          entry={entry}
          isTooMuch={isTooMuch}
          onPressToken={tokenSelectionDisabled ? undefined : openPicker}
        />
        <FeeLine
          networkId={token.networkId}
          result={result}
          expectsFee={!!entry.tokenText && isWithinBalance && !error}
        />
        <PreparationNotice
          result={isTooMuch ? undefined : result}
          error={error}
          screen="SendEnterAmount"
        />
        {children}
      </Page>
      <TokenBottomSheet
        forwardedRef={picker}
        snapPoints={['90%']}
        origin={TokenPickerOrigin.Send}
        tokens={tokens}
        title={t('sendEnterAmountScreen.selectToken')}
        onTokenSelected={onTokenSelected}
        wrapWithModalProvider={false}
      />
    </>
  )
}

function Page({ children, footer }: Pick<ViewProps, 'children'> & { footer?: ReactNode }) {
  const { t } = useTranslation()
  return (
    <ScreenLayout
      header={<CustomHeader left={<BackButton />} style={styles.header} />}
      contentStyle={styles.content}
      footer={footer}
    >
      <Text accessibilityRole="header" style={styles.title}>
        {t('sendEnterAmountScreen.title')}
      </Text>
      {children}
    </ScreenLayout>
  )
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: Spacing.Thick24 },
  content: { paddingHorizontal: Spacing.Thick24, gap: Spacing.Regular16 },
  title: { ...typeScale.titleMedium, color: Colors.black },
})
