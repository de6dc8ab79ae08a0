import { useTranslation } from 'react-i18next'
import { NotEnoughTokensError } from 'src/chain/NotEnoughTokensError'
import type { PreparedTransactionsResult } from 'src/chain/types'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { useReconnection } from 'src/networkInfo/useReconnection'
import AnotherPaymentFirst, {
  useWaitsForAnother,
} from 'src/transactions/sending/AnotherPaymentFirst'
import { useHasLasted } from 'src/utils/useHasLasted'

/** ms. The client of a node that hangs gives up after forty seconds. */
const SLOW_AFTER = 8000

interface Props {
  result?: PreparedTransactionsResult
  error?: Error
  /** After an error: when the user wants it, and when the network is back. */
  onRetry?: () => void
  /** The chain has been asked, or is about to be. */
  isWaiting: boolean
  /** What the test ids begin with. */
  screen: string
}

/** Why a transfer can't be made now; nothing when it can, or while the answer may soon come. */
export default function PreparationNotice({ result, error, onRetry, isWaiting, screen }: Props) {
  const { t } = useTranslation()
  const isSlow = useHasLasted(isWaiting, SLOW_AFTER)
  useReconnection(!!error, () => onRetry?.())
  // What it will leave isn't known yet, so nothing else can be said for sure.
  if (useWaitsForAnother()) return <AnotherPaymentFirst screen={screen} />
  if (isSlow) {
    return (
      <InLineNotification
        variant={NotificationVariant.Warning}
        description={t('networkAnswersSlowly')}
        testID={`${screen}/NoAnswer`}
      />
    )
  }
  if (result?.type === 'need-decrease-spend-amount-for-gas') {
    const values = { feeTokenSymbol: result.feeCurrency.symbol }
    return (
      <InLineNotification
        variant={NotificationVariant.Warning}
        title={t('sendEnterAmountScreen.maxAmountWarning.title')}
        description={t('sendEnterAmountScreen.maxAmountWarning.description', values)}
        testID={`${screen}/MaxAmountWarning`}
      />
    )
  }
  if (error instanceof NotEnoughTokensError) {
    const { tokenSymbol } = error
    return (
      <InLineNotification
        variant={NotificationVariant.Warning}
        title={t('sendEnterAmountScreen.insufficientBalanceWarning.title', { tokenSymbol })}
        description={t('sendEnterAmountScreen.insufficientBalanceWarning.description', {
          tokenSymbol,
        })}
        testID={`${screen}/NotEnoughBalanceWarning`}
      />
    )
  }
  const lacksGas = result?.type === 'not-enough-balance-for-gas'
  if (lacksGas && result.feeCurrencies[0]) {
    const values = { feeTokenSymbol: result.feeCurrencies[0].symbol }
    return (
      <InLineNotification
        variant={NotificationVariant.Warning}
        title={t('sendEnterAmountScreen.notEnoughBalanceForGasWarning.title', values)}
        description={t('sendEnterAmountScreen.notEnoughBalanceForGasWarning.description', values)}
        testID={`${screen}/NotEnoughForGasWarning`}
      />
    )
  }
  // On a network without a known fee currency there is nothing that the user could add.
  if (!error && !lacksGas) return null
  return (
    <InLineNotification
      variant={NotificationVariant.Error}
      title={t('sendEnterAmountScreen.prepareTransactionError.title')}
      description={t('sendEnterAmountScreen.prepareTransactionError.description')}
      ctaLabel={error && t('retryVerification')}
      onPressCta={onRetry}
      testID={`${screen}/PrepareTransactionError`}
    />
  )
}
