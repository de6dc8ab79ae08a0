import type BigNumber from 'bignumber.js'
import { type ComponentType, type ReactNode, useEffect, useEffectEvent } from 'react'
import { useTranslation } from 'react-i18next'
import type { PreparedTransactionsResult } from 'src/chain/types'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import AmountFields from 'src/send/amount/AmountFields'
import AmountPage from 'src/send/amount/AmountPage'
import FeeLine from 'src/send/amount/FeeLine'
import type { ProceedArgs, ProceedComponentProps } from 'src/send/amount/SendProceed'
import { useAmountEntry } from 'src/send/amount/useAmountEntry'
import { useTokenPicker } from 'src/send/amount/useTokenPicker'
import PreparationNotice from 'src/send/PreparationNotice'
import { usePrepareWhenSettled } from 'src/send/usePrepareWhenSettled'
import { useSelector } from 'src/store/hooks'
import { feeCurrenciesSelector } from 'src/tokens/selectors'
import { type TokenInfo, TokenPickerOrigin } from 'src/tokens/types'
import { tokenAmountInSmallestUnit } from 'src/tokens/units'
import { isPayingSelector } from 'src/transactions/selectors'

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
    <AmountPage title={t('sendEnterAmountScreen.title')}>
      <InLineNotification
        variant={NotificationVariant.Info}
        description={t('tokenBottomSheet.noTokenInResult')}
      />
    </AmountPage>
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
  const entry = useAmountEntry(firstToken)
  const picker = useTokenPicker(entry, tokens, TokenPickerOrigin.Send)
  const { token, tokenAmount, localAmount, amountEnteredIn } = entry
  const feeCurrencies = useSelector((state) => feeCurrenciesSelector(state, token.networkId))

  const isSomething =
    !!tokenAmount && tokenAmountInSmallestUnit(tokenAmount, token.decimals) !== '0'
  const isWithinBalance = !!tokenAmount?.lte(token.balance)
  const isTooMuch = !!tokenAmount && !isWithinBalance && !disableBalanceCheck
  const isPaying = useSelector(isPayingSelector)
  const isPrepared = result?.type === 'possible' && result.transactions.length > 0
  const mayProceed = isSomething && (disableBalanceCheck || (isWithinBalance && isPrepared))

  // What is ready stays: the button would go off under the finger.
  const prepare = () => {
    if (!isPrepared && isSomething && isWithinBalance)
      onRefreshPreparedTransactions(tokenAmount, token, feeCurrencies)
  }
  // Not for each new balance: the review prepares once more.
  usePrepareWhenSettled(prepare, onClearPreparedTransactions, [
    tokenAmount?.toFixed(),
    token.tokenId,
    isWithinBalance,
  ])
  // What another payment stood in the way of may be possible after it.
  const prepareAfterIt = useEffectEvent(prepare)
  useEffect(() => {
    if (!isPaying) prepareAfterIt()
  }, [isPaying])

  return (
    <>
      <AmountPage
        title={t('sendEnterAmountScreen.title')}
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
          onPressToken={tokenSelectionDisabled ? undefined : picker.open}
        />
        <FeeLine
          networkId={token.networkId}
          result={result}
          expectsFee={!!entry.tokenText && isWithinBalance && !error}
        />
        <PreparationNotice
          result={isTooMuch ? undefined : result}
          error={error}
          onRetry={prepare}
          isWaiting={isSomething && isWithinBalance && !result && !error}
          screen="SendEnterAmount"
        />
        {children}
      </AmountPage>
      {picker.sheet}
    </>
  )
}
