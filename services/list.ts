import { accountService } from './api/account'
import { claimLinksService } from './api/claimLinks'
import { dappsService } from './api/dapps'
import { dataService } from './api/data'
import { feedService } from './api/feed'
import { newsService } from './api/news'
import { payeesService } from './api/payees'
import { phoneVerificationService } from './api/phoneVerification'
import { pointsService } from './api/points'
import { providersService } from './api/providers'
import { shortLinksService } from './api/shortLinks'
import { genesis } from './chains/genesis'
import { rpcService } from './chains/rpc'
import { hooksService } from './earn/hooksService'
import { faucet } from './faucet'
import { kycService } from './fiatconnect/kyc'
import { fiatConnectProviderService } from './fiatconnect/providerService'
import { fiatConnectQuotesService } from './fiatconnect/quotes'
import { fiatConnectSessions } from './fiatconnect/sessions'
import { backupServer } from './keylessBackup/backupServer'
import { keyNetworkService } from './keylessBackup/keyNetwork'
import { signInService } from './keylessBackup/signIn'
import { linksToTry } from './linksToTry'
import { nftService } from './nfts/nftService'
import { outsideWorld } from './outsideWorld'
import { pages } from './pages'
import type { StandIn } from './service'
import { swapService } from './swap/swapService'
import { tokenToImport } from './unlistedToken'
import { crowdinService } from './vendors/crowdin'
import { firebaseService } from './vendors/firebase'
import { firebaseAuth } from './vendors/firebaseAuth'
import { firebaseInstallations } from './vendors/firebaseInstallations'
import { giftCardsService } from './vendors/giftCards'
import { helpDeskService } from './vendors/helpDesk'
import { notificationsService } from './vendors/notifications'
import { personaService } from './vendors/persona'
import { segmentService } from './vendors/segment'
import { sentryService } from './vendors/sentry'
import { statsigService } from './vendors/statsig'
import { localDapp } from './walletConnect/dapp'
import { walletConnectRelay } from './walletConnect/relay'

/** Every stand-in. The outside world's page has their sections in about this order. */
export const standIns: StandIn[] = [
  accountService,
  claimLinksService,
  backupServer,
  crowdinService,
  dappsService,
  dataService,
  faucet,
  feedService,
  fiatConnectProviderService,
  fiatConnectQuotesService,
  fiatConnectSessions,
  firebaseAuth,
  firebaseInstallations,
  firebaseService,
  genesis,
  giftCardsService,
  helpDeskService,
  hooksService,
  linksToTry,
  kycService,
  localDapp,
  keyNetworkService,
  newsService,
  nftService,
  notificationsService,
  outsideWorld,
  pages,
  payeesService,
  personaService,
  phoneVerificationService,
  pointsService,
  providersService,
  rpcService,
  segmentService,
  sentryService,
  shortLinksService,
  signInService,
  statsigService,
  swapService,
  tokenToImport,
  walletConnectRelay,
]
