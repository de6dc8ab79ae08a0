import type { FiatExchangeFlow } from 'src/fiatExchanges/types'
import type { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import type { Screens } from 'src/navigator/Screens'
import type { PincodeEnterParams } from 'src/pincode/PincodeEnter'
import type { PincodeSetParams } from 'src/pincode/PincodeSet'
import type { EarnPosition } from 'src/positions/types'
import type { AssetTabType } from 'src/tokens/types'

/**
 * What each screen takes as route parameters; a screen that isn't listed takes none. A feature adds
 * its screen's line here. Where the parameters are more than a name or two, their type stands
 * beside the screen and is imported with `import type`.
 *
 * Parameters may end up in logs and in the state of the navigator: never put a secret in them.
 */
interface ScreenParams {
  [Screens.AccountKeyEducation]: { nextScreen?: Screens } | undefined
  [Screens.BackupComplete]: { isAccountRemoval?: boolean } | undefined
  [Screens.BackupPhrase]: { isAccountRemoval?: boolean } | undefined
  [Screens.BackupQuiz]: { isAccountRemoval?: boolean } | undefined
  [Screens.EarnPoolInfoScreen]: { pool: EarnPosition }
  [Screens.ErrorScreen]: { errorMessage?: string } | undefined
  [Screens.FiatExchangeAmount]: { tokenId: string; flow: FiatExchangeFlow; tokenSymbol: string }
  [Screens.FiatExchangeCurrencyBottomSheet]: { flow: FiatExchangeFlow }
  [Screens.ImportWallet]: { clean?: boolean; showZeroBalanceModal?: boolean } | undefined
  [Screens.LanguageModal]: { nextScreen?: Screens } | undefined
  [Screens.Language]: { nextScreen?: Screens } | undefined
  [Screens.PincodeEnter]: PincodeEnterParams
  [Screens.PincodeSet]: PincodeSetParams | undefined
  [Screens.QRNavigator]: { screen: Screens.QRCode | Screens.QRScanner; params?: object } | undefined
  [Screens.SecuritySubmenu]: { promptConfirmRemovalModal?: boolean } | undefined
  [Screens.SendSelectRecipient]: { defaultTokenIdOverride?: string } | undefined
  [Screens.SignInWithEmail]: { keylessBackupFlow: KeylessBackupFlow; origin: KeylessBackupOrigin }
  [Screens.SupportContact]: { prefilledText?: string } | undefined
  [Screens.SwapScreenWithBack]: { fromTokenId?: string } | undefined
  [Screens.TabNavigator]: { initialScreen?: Tab } | undefined
  [Screens.TabWallet]: { activeAssetTab?: AssetTabType } | undefined
  [Screens.TokenDetails]: { tokenId: string }
  [Screens.VerificationStartScreen]: { hasOnboarded?: boolean } | undefined
  [Screens.WebViewScreen]: { uri: string }
}

export type Tab = Screens.TabWallet | Screens.TabHome | Screens.TabDiscover

/** The parameters of every route; a screen takes its props as `NativeStackScreenProps<StackParamList, Screens.X>`. */
export type StackParamList = {
  [Name in Screens]: Name extends keyof ScreenParams ? ScreenParams[Name] : undefined
}

declare global {
  namespace ReactNavigation {
    interface RootParamList extends StackParamList {}
  }
}
