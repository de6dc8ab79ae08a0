import { useTranslation } from 'react-i18next'
import { EarnEvents } from 'src/analytics/Events'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import type { useEarnForm } from 'src/earn/amount/useEarnForm'
import { buyGas } from 'src/earn/buyGas'
import type { EarnPosition } from 'src/positions/types'
import PreparationNotice from 'src/send/PreparationNotice'
import { NETWORK_NAMES } from 'src/web3/networkNames'

interface Props {
  pool: EarnPosition
  form: ReturnType<typeof useEarnForm>
}

/** What keeps the user from going on, and what else will happen if they do. */
export default function Notices({ pool, form }: Props) {
  const { t } = useTranslation()
  const { entry, result, error, isWithinMaximum } = form
  const lacksGas = isWithinMaximum && result?.type === 'not-enough-balance-for-gas'
  const gasToken = lacksGas ? result.feeCurrencies[0] : undefined
  const gas = gasToken && {
    feeTokenSymbol: gasToken.symbol,
    network: NETWORK_NAMES[gasToken.networkId],
  }
  const tokenSymbol = entry.token.symbol

  return (
    <>
      {gasToken ? (
        <InLineNotification
          variant={NotificationVariant.Warning}
          title={t('earnFlow.enterAmount.notEnoughBalanceForGasWarning.title', gas)}
          description={t('earnFlow.enterAmount.notEnoughBalanceForGasWarning.description', gas)}
          ctaLabel={t('earnFlow.enterAmount.notEnoughBalanceForGasWarning.noGasCta', gas)}
          onPressCta={() => buyGas(EarnEvents.earn_deposit_add_gas_press, pool, gasToken)}
          testID="EarnEnterAmount/NotEnoughForGasWarning"
        />
      ) : (
        <PreparationNotice
          result={isWithinMaximum ? result : undefined}
          error={error}
          onRetry={form.prepare}
          isWaiting={isWithinMaximum && !!entry.tokenAmount?.gt(0) && !result && !error}
          screen="EarnEnterAmount"
        />
      )}
      {entry.tokenAmount && !isWithinMaximum && (
        <InLineNotification
          variant={NotificationVariant.Warning}
          title={t('sendEnterAmountScreen.insufficientBalanceWarning.title', { tokenSymbol })}
          description={t('sendEnterAmountScreen.insufficientBalanceWarning.description', {
            tokenSymbol,
          })}
        />
      )}
      {form.rewardsPositions.length > 0 && (
        <InLineNotification
          variant={NotificationVariant.Info}
          title={t('earnFlow.enterAmount.withdrawingAndClaimingCard.title')}
          description={t('earnFlow.enterAmount.withdrawingAndClaimingCard.description', {
            providerName: pool.appName,
          })}
        />
      )}
    </>
  )
}
