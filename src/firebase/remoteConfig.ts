/*
 * Fetches the remote configuration and converts the service's values into the types that the app
 * keeps. The defaults go into the fetch, so the getters below can count on a value for their keys.
 * Errors aren't caught on the way: the caller gets a whole configuration or none.
 */
import { FIREBASE_ENABLED } from 'src/config'
import { REMOTE_CONFIG_VALUES_DEFAULTS } from 'src/firebase/remoteConfigValuesDefaults'
import type { RemoteConfigValues } from 'src/firebase/types'
import type { RemoteConfigValue } from 'src/platform/remoteConfig'
import { Logger } from 'src/utils/Logger'

/**
 * A missing value and an empty text both give {}. Other text that isn't JSON throws.
 */
const parse = (value: RemoteConfigValue | undefined) => JSON.parse(value?.asString() || '{}')

/**
 * The newest remote configuration, or null when the build has none. Fails without a connection and on a
 * value that can't be read; the caller then keeps what it has.
 */
export async function fetchRemoteConfigValues(): Promise<RemoteConfigValues | null> {
  if (!FIREBASE_ENABLED) {
    return null
  }
  const { remoteConfig } = await import('src/platform/remoteConfig')
  if (!remoteConfig.isConfigured()) {
    Logger.info('firebase/remoteConfig', 'Firebase is off: this build knows no Firebase project')
    return null
  }
  // `celoEducationUri` and `fiatAccountSchemaCountryOverrides` have no default and may be missing.
  // The three names taken out here are no longer in `values`, so the getters below can't read
  // them.
  const { celoEducationUri, dappListApiUrl, fiatAccountSchemaCountryOverrides, ...values } =
    await remoteConfig.fetch(REMOTE_CONFIG_VALUES_DEFAULTS)
  // Every key with a default has a value.
  const text = (key: keyof typeof REMOTE_CONFIG_VALUES_DEFAULTS) => values[key]!.asString()
  const flag = (key: keyof typeof REMOTE_CONFIG_VALUES_DEFAULTS) => values[key]!.asBoolean()
  const number = (key: keyof typeof REMOTE_CONFIG_VALUES_DEFAULTS) => values[key]!.asNumber()
  // A new key read through a getter needs a default as well, since the `!` hides a missing one
  // until it throws. Some values change form: 'timeout,offline' becomes a list of two, and the
  // default threshold of 0.04 becomes 4.
  return {
    celoEducationUri: celoEducationUri?.asString() ?? null,
    dappListApiUrl: dappListApiUrl?.asString() ?? null,
    inviteRewardsVersion: text('inviteRewardsVersion'),
    walletConnectV2Enabled: flag('walletConnectV2Enabled'),
    pincodeUseExpandedBlocklist: flag('pincodeUseExpandedBlocklist'),
    logPhoneNumberTypeEnabled: flag('logPhoneNumberTypeEnabled'),
    allowOtaTranslations: flag('allowOtaTranslations'),
    sentryTracesSampleRate: number('sentryTracesSampleRate'),
    sentryNetworkErrors: text('sentryNetworkErrors').split(','),
    maxNumRecentDapps: number('maxNumRecentDapps'),
    dappsWebViewEnabled: flag('dappsWebViewEnabled'),
    fiatConnectCashInEnabled: flag('fiatConnectCashInEnabled'),
    fiatConnectCashOutEnabled: flag('fiatConnectCashOutEnabled'),
    fiatAccountSchemaCountryOverrides: parse(fiatAccountSchemaCountryOverrides),
    coinbasePayEnabled: flag('coinbasePayEnabled'),
    showSwapMenuInDrawerMenu: flag('showSwapMenuInDrawerMenu'),
    maxSwapSlippagePercentage: number('maxSwapSlippagePercentage'),
    networkTimeoutSeconds: number('networkTimeoutSeconds'),
    celoNews: parse(values.celoNews),
    priceImpactWarningThreshold: number('priceImpactWarningThreshold') * 100,
  }
}
