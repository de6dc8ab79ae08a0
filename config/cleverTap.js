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
const { CHANNEL, ICON } = require('./notifications')

/**
 * Firebase hands a message to one service alone, and CleverTap shows its own only from this one. The
 * others' go their usual way, but a new push token is told at the next start. CleverTap's instructions
 * open the service to every app; Firebase doesn't need that.
 */
const messagingService = {
  $: {
    'android:name': 'com.clevertap.android.sdk.pushnotification.fcm.FcmMessageListenerService',
    'android:exported': 'false',
  },
  'intent-filter': [
    {
      // Before @react-native-firebase/messaging's, which has 0.
      $: { 'android:priority': '1' },
      action: [{ $: { 'android:name': 'com.google.firebase.MESSAGING_EVENT' } }],
    },
  ],
}

/**
 * CleverTap's client reads its account from the native projects, and has to start with the process: a
 * push message may have opened the app. Without an account it is off. On iOS it changes the scene that
 * expo-build-properties makes, so it stands before that: what is listed first comes last.
 */
function withCleverTap(config, { accountId, token = '' }) {
  if (!accountId) return config
  const addToManifest = (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults)
    const values = {
      CLEVERTAP_ACCOUNT_ID: accountId,
      CLEVERTAP_TOKEN: token,
      CLEVERTAP_NOTIFICATION_ICON: ICON,
      CLEVERTAP_DEFAULT_CHANNEL_ID: CHANNEL,
    }
    for (const [name, value] of Object.entries(values)) {
      AndroidConfig.Manifest.addMetaDataItemToMainApplication(application, name, value)
    }
    const isOther = ({ $ }) => $['android:name'] !== messagingService.$['android:name']
    application.service = [...(application.service ?? []).filter(isOther), messagingService]
    return project
  }
  const addToInfo = (project) => {
    const scenes = structuredClone(project.modResults.UIApplicationSceneManifest)
    const [scene] = scenes.UISceneConfigurations.UIWindowSceneSessionRoleApplication
    scene.UISceneDelegateClassName = '$(PRODUCT_MODULE_NAME).SceneDelegate'
    Object.assign(project.modResults, {
      CleverTapAccountID: accountId,
      CleverTapToken: token,
      UIApplicationSceneManifest: scenes,
    })
    return project
  }
  const startOnAndroid = insertLines({
    'import ': [
      'import com.clevertap.android.sdk.ActivityLifecycleCallback',
      'import com.clevertap.react.CleverTapRnAPI',
    ],
    'super.onCreate(': ['ActivityLifecycleCallback.register(this)'],
    'loadReactNative(': ['CleverTapRnAPI.initReactNativeIntegration(this)'],
  })
  // CleverTap takes every intent with "wzrk_pn" for a tap on its message, and only this app sends true ones.
  const tellTap = insertLines({
    'import ': ['import com.clevertap.android.sdk.CleverTapAPI'],
    'super.onCreate(': ['dropForgedTap(this.intent)'],
    'super.onNewIntent(': [
      'dropForgedTap(intent)',
      "// From Android 12 on, CleverTap doesn't notice by itself a tap that comes while the app runs.",
      'if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.S) {',
      '  CleverTapAPI.getDefaultInstance(this)?.pushNotificationClickedEvent(intent.extras)',
      '}',
    ],
    'override fun onCreate(': [
      'private fun dropForgedTap(intent: Intent) {',
      '  // The system knows who has sent it, but would believe these.',
      '  intent.removeExtra(Intent.EXTRA_REFERRER)',
      '  intent.removeExtra(Intent.EXTRA_REFERRER_NAME)',
      '  if (referrer?.host != packageName) intent.removeExtra("wzrk_pn")',
      '}',
      '',
    ],
  })
  const startOnIos = insertLines({
    'import React': ['import CleverTapSDK', 'import UserNotifications'],
    'return super.application(application, didFinishLaunchingWithOptions:': [
      'CleverTap.autoIntegrate()',
      '_ = cleverTapReact // hears of taps from now on',
      '',
    ],
    'class ReactNativeDelegate': [
      // Expo makes static libraries of the pods that include React Native's headers (perform_pre_install
      // in precompiled_modules.rb of expo-modules-autolinking), and Swift can't import one of Objective-C.
      'private let cleverTapReact = (objc_getClass("CleverTapReactManager") as? NSObject)?',
      '  .perform(NSSelectorFromString("sharedInstance"))?.takeUnretainedValue() as? NSObject',
      '',
      'class SceneDelegate: ExpoAppSceneDelegate {',
      '  override func scene(',
      '    _ scene: UIScene,',
      '    willConnectTo session: UISceneSession,',
      '    options connectionOptions: UIScene.ConnectionOptions',
      '  ) {',
      "    // The scene alone is told whose tap starts the app, and JavaScript asks for that message's link.",
      '    if let response = connectionOptions.notificationResponse {',
      '      let message = response.notification.request.content.userInfo',
      '      cleverTapReact?.perform(',
      '        NSSelectorFromString("applicationDidLaunchWithOptions:"),',
      '        with: ["UIApplicationLaunchOptionsRemoteNotificationKey": message])',
      '    }',
      '    super.scene(scene, willConnectTo: session, options: connectionOptions)',
      '  }',
      '}',
      '',
    ],
  })
  return withPlugins(config, [
    (config) => withAndroidManifest(config, addToManifest),
    (config) => withInfoPlist(config, addToInfo),
    (config) => withMainApplication(config, startOnAndroid),
    (config) => withMainActivity(config, tellTap),
    (config) => withAppDelegate(config, startOnIos),
  ])
}

module.exports = { withCleverTap }
