const {
  AndroidConfig,
  withAndroidManifest,
  withAppDelegate,
  withInfoPlist,
  withMainActivity,
  withMainApplication,
  withPlugins,
} = require('expo/config-plugins')
const { insertLines } = require('./insertLines')

/**
 * CleverTap's client reads its account from the native projects, and has to start with the process: a
 * push message may have opened the app. Without an account it is off.
 */
function withCleverTap(config, { accountId, token = '' }) {
  if (!accountId) return config
  const addToManifest = (project) => {
    const { getMainApplicationOrThrow, addMetaDataItemToMainApplication } = AndroidConfig.Manifest
    const application = getMainApplicationOrThrow(project.modResults)
    addMetaDataItemToMainApplication(application, 'CLEVERTAP_ACCOUNT_ID', accountId)
    addMetaDataItemToMainApplication(application, 'CLEVERTAP_TOKEN', token)
    return project
  }
  const addToInfo = (project) => {
    Object.assign(project.modResults, { CleverTapAccountID: accountId, CleverTapToken: token })
    return project
  }
  const importApi = 'import com.clevertap.react.CleverTapRnAPI'
  const startOnAndroid = insertLines({
    'import ': ['import com.clevertap.android.sdk.ActivityLifecycleCallback', importApi],
    'super.onCreate(': ['ActivityLifecycleCallback.register(this)'],
    'loadReactNative(': ['CleverTapRnAPI.initReactNativeIntegration(this)'],
  })
  const tellOpeningLink = insertLines({
    'import ': [importApi],
    'super.onCreate(': ['CleverTapRnAPI.setInitialUri(intent.data)'],
  })
  const startOnIos = insertLines({
    'import React': ['import CleverTapSDK', 'import CleverTapReact'],
    'factory.startReactNative(': [
      'CleverTap.autoIntegrate()',
      'CleverTapReactManager.sharedInstance()?.applicationDidLaunch(options: launchOptions)',
    ],
  })
  return withPlugins(config, [
    (config) => withAndroidManifest(config, addToManifest),
    (config) => withInfoPlist(config, addToInfo),
    (config) => withMainApplication(config, startOnAndroid),
    (config) => withMainActivity(config, tellOpeningLink),
    (config) => withAppDelegate(config, startOnIos),
  ])
}

module.exports = { withCleverTap }
