import type { AccountRoutes } from 'src/account/routes'
import type { AppRoutes } from 'src/app/routes'
import type { BackupRoutes } from 'src/backup/routes'
import type { EarnRoutes } from 'src/earn/routes'
import type { FiatConnectRoutes } from 'src/fiatconnect/routes'
import type { FiatExchangesRoutes } from 'src/fiatExchanges/routes'
import type { LanguageRoutes } from 'src/i18n/routes'
import type { ImportRoutes } from 'src/import/routes'
import type { JumpstartRoutes } from 'src/jumpstart/routes'
import type { KeylessBackupRoutes } from 'src/keylessBackup/routes'
import type { Screens } from 'src/navigator/Screens'
import type { PincodeRoutes } from 'src/pincode/routes'
import type { PositionsRoutes } from 'src/positions/routes'
import type { QrCodeRoutes } from 'src/qrcode/routes'
import type { SendRoutes } from 'src/send/routes'
import type { SwapRoutes } from 'src/swap/routes'
import type { TokensRoutes } from 'src/tokens/routes'
import type { TransactionsRoutes } from 'src/transactions/routes'
import type { VerifyRoutes } from 'src/verify/routes'
import type { WalletConnectRoutes } from 'src/walletConnect/routes'
import type { WebViewRoutes } from 'src/webview/routes'

/**
 * What each screen takes as route parameters, from the routes.ts of its feature. A screen that isn't
 * listed there takes none.
 *
 * Parameters may end up in logs and in the state of the navigator: never put a secret in them,
 * but for a claim link, which logs and reports know and cut off.
 */
interface ScreenParams
  extends AccountRoutes,
    AppRoutes,
    BackupRoutes,
    EarnRoutes,
    FiatConnectRoutes,
    FiatExchangesRoutes,
    ImportRoutes,
    LanguageRoutes,
    JumpstartRoutes,
    KeylessBackupRoutes,
    PincodeRoutes,
    PositionsRoutes,
    QrCodeRoutes,
    SendRoutes,
    SwapRoutes,
    TokensRoutes,
    TransactionsRoutes,
    VerifyRoutes,
    WalletConnectRoutes,
    WebViewRoutes {}

/** The parameters of every route; a screen takes its props as `NativeStackScreenProps<StackParamList, Screens.X>`. */
export type StackParamList = {
  [Name in Screens]: Name extends keyof ScreenParams ? ScreenParams[Name] : undefined
}

declare global {
  namespace ReactNavigation {
    interface RootParamList extends StackParamList {}
  }
}
