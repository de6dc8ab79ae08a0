const path = require('node:path')
const { withDangerousMod, withPlugins } = require('expo/config-plugins')
const { dependencies } = require('../package.json')

const fileSettings = { android: 'FIREBASE_ANDROID_FILE', ios: 'FIREBASE_IOS_FILE' }

/** The module's own plugin is for both platforms at once, and fails when one has no services file. */
const pluginsOf = (platform) => {
  const folder = path.dirname(require.resolve('@react-native-firebase/app/package.json'))
  return Object.values(require(path.join(folder, 'plugin/build', platform)))
}

/** What push messages need beside the module. Xcode puts "production" into what it exports. */
const withPush = {
  android: (config) => {
    const permission = 'android.permission.POST_NOTIFICATIONS'
    config.android.permissions = [...(config.android.permissions ?? []), permission]
    return config
  },
  ios: (config) => {
    config.ios.entitlements = { ...config.ios.entitlements, 'aps-environment': 'development' }
    config.ios.infoPlist = { ...config.ios.infoPlist, UIBackgroundModes: ['remote-notification'] }
    return config
  },
}

/** The phones' Firebase reads its project from its services files. Without its file, a phone's is off. */
function withFirebase(config, settings) {
  const isEnabled = settings.FIREBASE_ENABLED?.toLowerCase() !== 'false'
  const withPlatform = (config, [platform, name]) => {
    if (isEnabled && settings[name]) {
      config[platform].googleServicesFile = settings[name]
      return withPlugins(config, [...pluginsOf(platform), withPush[platform]])
    }
    // Said when a project is generated, not each time that something reads the configuration.
    const sayOff = (project) => {
      const reason = isEnabled ? `${name} is not set` : 'FIREBASE_ENABLED is false'
      console.warn(`Firebase is off on ${platform}: ${reason}.`)
      return project
    }
    return withDangerousMod(config, [platform, sayOff])
  }
  return Object.entries(fileSettings).reduce(withPlatform, config)
}

/** The pods of the installed modules: "remote-config" has RNFBRemoteConfig. */
const firebasePods = Object.keys(dependencies)
  .filter((name) => name.startsWith('@react-native-firebase/'))
  .map(
    (name) => `RNFB${name.split('/')[1].replace(/(?:^|-)(\w)/g, (_, first) => first.toUpperCase())}`
  )

module.exports = { withFirebase, firebasePods }
