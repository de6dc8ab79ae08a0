const { withAppDelegate } = require('expo/config-plugins')
const { insertLines } = require('./insertLines')

/**
 * On Android Segment sees by itself which links open the app; on iOS it has to be told. It is called by
 * name, since its pod is a static library that Swift may not find a module of (see cleverTap.js).
 */
const withSegment = (config) =>
  withAppDelegate(
    config,
    insertLines({
      '// Linking API': [
        'private func tellSegment(_ url: URL, _ options: [UIApplication.OpenURLOptionsKey: Any] = [:]) {',
        '  (objc_getClass("AnalyticsReactNative") as? NSObject)?',
        '    .perform(NSSelectorFromString("trackDeepLink:withOptions:"), with: url, with: options)',
        '}',
        '',
      ],
      'return super.application(app, open: url': ['tellSegment(url, options)'],
      'let result = RCTLinkingManager.application(application, continue: userActivity': [
        'if let url = userActivity.webpageURL { tellSegment(url) }',
      ],
    })
  )

module.exports = { withSegment }
