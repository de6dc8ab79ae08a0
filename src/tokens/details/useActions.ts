import type { ComponentType } from 'react'
import { useTranslation } from 'react-i18next'
import type { ColorValue } from 'react-native'
import { CICOFlow } from 'src/fiatExchanges/types'
import QuickActionsAdd from 'src/icons/quick-actions/Add'
import QuickActionsSend from 'src/icons/quick-actions/Send'
import QuickActionsWithdraw from 'src/icons/quick-actions/Withdraw'
import SwapArrows from 'src/icons/SwapArrows'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useMultichainFeatures } from 'src/statsig/hooks'
import { useSelector } from 'src/store/hooks'
import { isAppSwapsEnabledSelector } from 'src/swap/selectors'
import { useCashInTokens, useCashOutTokens, useSwappableTokens } from 'src/tokens/hooks'
import { sortedTokensWithBalanceSelector } from 'src/tokens/selectors'
import { TokenActionName, type TokenInfo } from 'src/tokens/types'
import { NETWORK_NAMES } from 'src/web3/networkNames'

export interface TokenAction {
  name: TokenActionName
  title: string
  details: string
  iconComponent: ComponentType<{ color: ColorValue }>
  onPress: () => void
  visible: boolean
}

/** What can be done with a token. */
export function useActions(token: TokenInfo): TokenAction[] {
  const { t } = useTranslation()
  const { tokenId, symbol: tokenSymbol } = token
  const { showSend: sendNetworkIds } = useMultichainFeatures()
  const sendableTokens = useSelector((state) =>
    sortedTokensWithBalanceSelector(state, sendNetworkIds)
  )
  const isSwapEnabled = useSelector(isAppSwapsEnabledSelector)
  const { swappableFromTokens } = useSwappableTokens()
  const cashInTokens = useCashInTokens()
  const cashOutTokens = useCashOutTokens()

  const isAmong = (tokens: TokenInfo[]) => tokens.some((other) => other.tokenId === tokenId)

  const actions: TokenAction[] = [
    {
      name: TokenActionName.Send,
      title: t('tokenDetails.actions.send'),
      details: t('tokenDetails.actionDescriptions.sendV1_74', {
        count: sendNetworkIds.length,
        supportedNetworkNames: sendNetworkIds.map((id) => NETWORK_NAMES[id]).join(', '),
      }),
      iconComponent: QuickActionsSend,
      onPress: () => navigate(Screens.SendSelectRecipient, { defaultTokenIdOverride: tokenId }),
      visible: isAmong(sendableTokens),
    },
    {
      name: TokenActionName.Swap,
      title: t('tokenDetails.actions.swap'),
      details: t('tokenDetails.actionDescriptions.swap'),
      iconComponent: SwapArrows,
      onPress: () => navigate(Screens.SwapScreenWithBack, { fromTokenId: tokenId }),
      visible: isSwapEnabled && isAmong(swappableFromTokens),
    },
    {
      name: TokenActionName.Add,
      title: t('tokenDetails.actions.add'),
      details: t('tokenDetails.actionDescriptions.add'),
      iconComponent: QuickActionsAdd,
      onPress: () =>
        navigate(Screens.FiatExchangeAmount, {
          tokenId,
          flow: CICOFlow.CashIn,
          tokenSymbol,
        }),
      visible: isAmong(cashInTokens),
    },
    {
      name: TokenActionName.Withdraw,
      title: t('tokenDetails.actions.withdraw'),
      details: t('tokenDetails.actionDescriptions.withdraw'),
      iconComponent: QuickActionsWithdraw,
      onPress: () => navigate(Screens.WithdrawSpend),
      visible: isAmong(cashOutTokens),
    },
  ]
  return actions.filter(({ visible }) => visible)
}
