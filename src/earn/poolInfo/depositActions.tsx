import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { EarnEvents } from 'src/analytics/Events'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import ActionCard, { type EarnAction } from 'src/earn/poolInfo/ActionCard'
import { poolProperties } from 'src/earn/utils'
import { CICOFlow, type ExternalExchange } from 'src/fiatExchanges/types'
import QuickActionsAdd from 'src/icons/quick-actions/Add'
import QuickActionsSend from 'src/icons/quick-actions/Send'
import SwapAndDeposit from 'src/icons/SwapAndDeposit'
import SwapArrows from 'src/icons/SwapArrows'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { EarnPosition } from 'src/positions/types'
import { getTokenAnalyticsProps } from 'src/tokens/analytics'
import type { TokenInfo } from 'src/tokens/types'
import { NETWORK_NAMES } from 'src/web3/networkNames'

// The ways to the token that a pool takes.

export interface DepositActionProps {
  forwardedRef: RefObject<BottomSheetHandle | null>
  /** The one that the pool takes. */
  token: TokenInfo
  pool: EarnPosition
}

export const namesOf = ({ symbol, networkId }: TokenInfo) => ({
  tokenSymbol: symbol,
  tokenNetwork: NETWORK_NAMES[networkId],
})

function DepositAction({ forwardedRef, token, pool, ...action }: DepositActionProps & EarnAction) {
  const onPress = () => {
    AppAnalytics.track(EarnEvents.earn_before_deposit_action_press, {
      action: action.name,
      ...getTokenAnalyticsProps(token),
      ...poolProperties(pool),
    })
    action.onPress()
    forwardedRef.current?.close()
  }
  return <ActionCard action={{ ...action, onPress }} />
}

export function SwapAndDepositAction(props: DepositActionProps) {
  const { t } = useTranslation()
  return (
    <DepositAction
      {...props}
      name="SwapAndDeposit"
      title={t('earnFlow.beforeDepositBottomSheet.action.swapAndDeposit')}
      details={t(
        'earnFlow.beforeDepositBottomSheet.action.swapAndDepositDescription',
        namesOf(props.token)
      )}
      iconComponent={SwapAndDeposit}
      onPress={() => navigate(Screens.EarnEnterAmount, { pool: props.pool, mode: 'swap-deposit' })}
    />
  )
}

export function CrossChainSwapAction(props: DepositActionProps) {
  const { t } = useTranslation()
  return (
    <DepositAction
      {...props}
      name="CrossChainSwap"
      title={t('earnFlow.beforeDepositBottomSheet.action.crossChainSwap')}
      details={t(
        'earnFlow.beforeDepositBottomSheet.action.crossChainSwapDescription',
        namesOf(props.token)
      )}
      iconComponent={SwapArrows}
      onPress={() => navigate(Screens.SwapScreenWithBack, { toTokenId: props.token.tokenId })}
    />
  )
}

export function SwapAction(props: DepositActionProps) {
  const { t } = useTranslation()
  return (
    <DepositAction
      {...props}
      name="Swap"
      title={t('earnFlow.beforeDepositBottomSheet.action.swap')}
      details={t('earnFlow.beforeDepositBottomSheet.action.swapDescription', namesOf(props.token))}
      iconComponent={SwapArrows}
      onPress={() => navigate(Screens.SwapScreenWithBack, { toTokenId: props.token.tokenId })}
    />
  )
}

export function AddAction(props: DepositActionProps) {
  const { t } = useTranslation()
  const { tokenId, symbol: tokenSymbol } = props.token
  return (
    <DepositAction
      {...props}
      name="Add"
      title={t('earnFlow.beforeDepositBottomSheet.action.add')}
      details={t('earnFlow.beforeDepositBottomSheet.action.addDescription', namesOf(props.token))}
      iconComponent={QuickActionsAdd}
      onPress={() =>
        navigate(Screens.FiatExchangeAmount, { tokenId, flow: CICOFlow.CashIn, tokenSymbol })
      }
    />
  )
}

export function TransferAction({
  exchanges,
  ...props
}: DepositActionProps & { exchanges: ExternalExchange[] }) {
  const { t } = useTranslation()
  return (
    <DepositAction
      {...props}
      name="Transfer"
      title={t('earnFlow.beforeDepositBottomSheet.action.transfer')}
      details={t(
        'earnFlow.beforeDepositBottomSheet.action.transferDescription',
        namesOf(props.token)
      )}
      iconComponent={QuickActionsSend}
      onPress={() => navigate(Screens.ExchangeQR, { flow: CICOFlow.CashIn, exchanges })}
    />
  )
}
