import { Linking, Platform } from 'react-native'
import { APP_STORE_ID, DEEP_LINK_URL_SCHEME } from 'src/config'
import { appInfo } from 'src/platform/appInfo'
import { openNewestRelease } from 'src/platform/newestRelease'
import { Logger } from 'src/utils/Logger'
import { redactUrl } from 'src/utils/redactUrl'

const TAG = 'utils/linking'

export const isDeepLink = (url: string) => url.startsWith(`${DEEP_LINK_URL_SCHEME}:`)

/** Browsers skip blanks and control characters when they read a scheme. */
const isUnsafe = (uri: string) => /^(javascript|data|blob|file):/i.test(uri.replace(/[^!-~]/g, ''))

/** Has the operating system open an address; tries the backup when it can't. */
export function navigateToURI(uri: string, backupUri?: string) {
  if (isUnsafe(uri)) {
    // Addresses come from services and pages; these kinds would run or read inside the wallet.
    Logger.warn(TAG, 'Refused to open a script, data or a file')
    return
  }
  Logger.debug(TAG, 'Navigating to URI', redactUrl(uri))
  Linking.openURL(uri).catch((error) => {
    Logger.debug(TAG, 'URI not supported', redactUrl(uri))
    if (backupUri) {
      Logger.debug(TAG, 'Trying backup URI', redactUrl(backupUri))
      navigateToURI(backupUri)
    } else {
      Logger.error(TAG, 'Error navigating to URI', error)
    }
  })
}

export async function navigateToPhoneSettings() {
  Logger.debug(TAG, 'Navigating phone settings')
  try {
    await Linking.openSettings() // a browser has none
  } catch (error) {
    Logger.error(TAG, 'Error navigating to phone settings', error)
  }
}

/** Opens the place where the app is updated; in a browser, the newest version itself. */
export function navigateToWalletStorePage() {
  switch (Platform.OS) {
    case 'android':
      return navigateToURI(`market://details?id=${appInfo.bundleId}`)
    case 'ios':
      return navigateToURI(`https://apps.apple.com/app/id${APP_STORE_ID}`)
    default:
      return openNewestRelease()
  }
}
