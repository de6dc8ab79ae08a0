const {
  AndroidConfig,
  withAndroidManifest,
  withAppDelegate,
  withInfoPlist,
  withMainActivity,
  withMainApplication,
  withPlugins,
} = require('expo/config-plugins')

/** Puts lines before those of a generated source that begin with the given texts. */
const inserting = (linesByPlace) => (project) => {
  for (const [place, lines] of Object.entries(linesByPlace)) {
    const source = project.modResults.contents.split('\n')
    if (source.some((line) => line.trim() === lines[0])) continue // generated before, and not cleaned
    const at = source.findIndex((line) => line.trim().startsWith(place))
    if (at === -1) throw new Error(`CleverTap: the native project has no line "${place}"`)
    const [indent] = source[at].match(/^\s*/)
    source.splice(at, 0, ...lines.map((line) => indent + line))
    project.modResults.contents = source.join('\n')
  }
  return project
}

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
  const startOnAndroid = inserting({
    'import ': ['import com.clevertap.android.sdk.ActivityLifecycleCallback', importApi],
    'super.onCreate(': ['ActivityLifecycleCallback.register(this)'],
    'loadReactNative(': ['CleverTapRnAPI.initReactNativeIntegration(this)'],
  })
  const tellOpeningLink = inserting({
    'import ': [importApi],
    'super.onCreate(': ['CleverTapRnAPI.setInitialUri(intent.data)'],
  })
  const startOnIos = inserting({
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
