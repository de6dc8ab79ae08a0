import { DEFAULT_SENTRY_NETWORK_ERRORS, DEFAULT_SENTRY_TRACES_SAMPLE_RATE } from 'src/config'

/** What the remote configuration holds until the service answers, in the form in which the service keeps it. */
export const REMOTE_CONFIG_VALUES_DEFAULTS = {
  inviteRewardsVersion: 'none',
  walletConnectV2Enabled: true,
  pincodeUseExpandedBlocklist: false,
  logPhoneNumberTypeEnabled: false,
  allowOtaTranslations: false,
  sentryTracesSampleRate: DEFAULT_SENTRY_TRACES_SAMPLE_RATE,
  /** Joined by ",". */
  sentryNetworkErrors: DEFAULT_SENTRY_NETWORK_ERRORS.join(','),
  maxNumRecentDapps: 0,
  dappsWebViewEnabled: false,
  dappListApiUrl: '',
  fiatConnectCashInEnabled: false,
  fiatConnectCashOutEnabled: false,
  coinbasePayEnabled: false,
  showSwapMenuInDrawerMenu: false,
  maxSwapSlippagePercentage: 2,
  networkTimeoutSeconds: 30,
  celoNews: JSON.stringify({}),
  /** A fraction. The app keeps it as a percentage. */
  priceImpactWarningThreshold: 0.04,
}
