import { generalScreens, settingsScreens } from 'src/account/screens'
import { commonScreens } from 'src/app/screens'
import { backupScreens } from 'src/backup/screens'
import { dappScreens } from 'src/dapps/screens'
import { earnScreens } from 'src/earn/screens'
import { kycScreens } from 'src/fiatconnect/kyc/screens'
import { fiatConnectScreens } from 'src/fiatconnect/screens'
import { fiatExchangeScreens, fiatExchangeSheets } from 'src/fiatExchanges/screens'
import { homeScreens } from 'src/home/screens'
import { languageModals } from 'src/i18n/screens'
import { jumpstartScreens } from 'src/jumpstart/screens'
import { keylessBackupScreens } from 'src/keylessBackup/screens'
import { Screens } from 'src/navigator/Screens'
import { loadScreen, screen, screenGroup } from 'src/navigator/screenLoader'
import { nftScreens } from 'src/nfts/screens'
import { nuxScreens, onboardingModals } from 'src/onboarding/screens'
import { pincodeModals } from 'src/pincode/screens'
import { pointsScreens } from 'src/points/screens'
import { rewardsScreens, rewardsSheets } from 'src/positions/screens'
import { qrCodeScreens } from 'src/qrcode/screens'
import { sendModals, sendScreens } from 'src/send/screens'
import { swapScreens } from 'src/swap/screens'
import { assetScreens } from 'src/tokens/screens'
import { transactionScreens } from 'src/transactions/screens'
import { verificationModals, verificationScreens } from 'src/verify/screens'
import { walletConnectScreens, walletConnectSheets } from 'src/walletConnect/screens'
import { webViewScreens } from 'src/webview/screens'

// Which navigator holds what. A screen stands in the screens.ts of the feature where people meet it: the
// one for the language is among the settings.

/** The screens of the main stack. */
export const mainScreens = screenGroup(
  screen(Screens.TabNavigator, loadTabs),
  commonScreens,
  sendScreens,
  qrCodeScreens,
  jumpstartScreens,
  nuxScreens,
  verificationScreens,
  backupScreens,
  homeScreens,
  nftScreens,
  settingsScreens,
  keylessBackupScreens,
  generalScreens,
  swapScreens,
  earnScreens,
  rewardsScreens,
  webViewScreens,
  dappScreens,
  pointsScreens,
  walletConnectScreens,
  fiatExchangeScreens,
  fiatConnectScreens,
  kycScreens,
  transactionScreens,
  assetScreens
)

/** Screens that open over the main stack, tabs included. */
export const modalAnimatedScreens = screenGroup(
  pincodeModals,
  onboardingModals,
  verificationModals,
  languageModals,
  sendModals
)

/** Sheets that open over whatever shows. */
export const nativeBottomSheets = screenGroup(
  fiatExchangeSheets,
  rewardsSheets,
  walletConnectSheets
)

/** The tabs come with the one that shows first, instead of asking for its code once they are drawn. */
async function loadTabs() {
  const [tabs] = await Promise.all([
    import('src/root/TabNavigator'),
    loadScreen(Screens.TabHome).catch(() => {}), // the tab tries again and tells of it
  ])
  return tabs
}
