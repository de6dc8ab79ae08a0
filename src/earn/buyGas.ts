import { AppAnalytics } from 'src/analytics/AppAnalytics'
import type { EarnEvents } from 'src/analytics/Events'
import { poolProperties } from 'src/earn/utils'
import { CICOFlow } from 'src/fiatExchanges/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { EarnPosition } from 'src/positions/types'
import type { TokenInfo } from 'src/tokens/types'

/** Leads to a purchase of the token that pays the network's fee. */
export function buyGas(
  event: EarnEvents.earn_deposit_add_gas_press | EarnEvents.earn_withdraw_add_gas_press,
  pool: EarnPosition,
  { tokenId, symbol }: TokenInfo
) {
  AppAnalytics.track(event, { gasTokenId: tokenId, ...poolProperties(pool) })
  navigate(Screens.FiatExchangeAmount, { tokenId, tokenSymbol: symbol, flow: CICOFlow.CashIn })
}
