const { withDangerousMod, withPlugins } = require('expo/config-plugins')
const { dependencies } = require('../package.json')

const fileSettings = { android: 'FIREBASE_ANDROID_FILE', ios: 'FIREBASE_IOS_FILE' }

/** The phones' Firebase reads its project from its services files. Without them it is off. */
function withFirebase(config, settings) {
  const isEnabled = settings.FIREBASE_ENABLED?.toLowerCase() !== 'false'
  if (isEnabled && Object.values(fileSettings).some((name) => settings[name])) {
    for (const [platform, name] of Object.entries(fileSettings)) {
      config[platform].googleServicesFile = settings[name] || undefined
    }
    return withPlugins(config, ['@react-native-firebase/app'])
  }
  // Said when a project is generated, not each time that something reads the configuration.
  const sayOff = (platform) => (project) => {
    const reason = isEnabled ? `${fileSettings[platform]} is not set` : 'FIREBASE_ENABLED is false'
    console.warn(`Firebase is off on ${platform}: ${reason}.`)
    return project
  }
  return Object.keys(fileSettings).reduce(
    (config, platform) => withDangerousMod(config, [platform, sayOff(platform)]),
    config
  )
}

/** The pods of the installed modules: "remote-config" has RNFBRemoteConfig. */
const firebasePods = Object.keys(dependencies)
  .filter((name) => name.startsWith('@react-native-firebase/'))
  .map(
    (name) => `RNFB${name.split('/')[1].replace(/(?:^|-)(\w)/g, (_, first) => first.toUpperCase())}`
  )

module.exports = { withFirebase, firebasePods }
