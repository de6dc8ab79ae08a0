import type { WalletConnectPairingOrigin } from 'src/analytics/types'
import type { Screens } from 'src/navigator/Screens'
import type {
  ActionRequestParams,
  SessionRequestParams,
  WalletConnectRequestType,
} from 'src/walletConnect/types'

export interface WalletConnectRoutes {
  [Screens.WalletConnectRequest]:
    | { type: WalletConnectRequestType.Loading; origin: WalletConnectPairingOrigin }
    | ({ type: WalletConnectRequestType.Session; version: 2 } & SessionRequestParams)
    | ({ type: WalletConnectRequestType.Action; version: 2 } & ActionRequestParams)
    | { type: WalletConnectRequestType.TimeOut }
}
