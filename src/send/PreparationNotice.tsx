import { useTranslation } from 'react-i18next'
import type { PreparedTransactionsResult } from 'src/chain/types'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'

interface Props {
  result?: PreparedTransactionsResult
  error?: Error
  /** What the test ids begin with. */
  screen: string
}

/** Why a transfer can't be made; nothing when it can, or while that isn't known. */
export default function PreparationNotice({ result, error, screen }: Props) {
  const { t } = useTranslation()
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
      testID={`${screen}/PrepareTransactionError`}
    />
  )
}
