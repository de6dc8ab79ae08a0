const { copyFileSync, mkdirSync } = require('node:fs')
const path = require('node:path')
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins')

const { addMetaDataItemToMainApplication, ensureToolsAvailable, getMainApplicationOrThrow } =
  AndroidConfig.Manifest

const ICON = 'notification_icon'
/** The one that src/platform/pushMessages.ts creates. */
const CHANNEL = 'CleverTapChannelId'

const firebase = 'com.google.firebase.messaging.default_notification'

/** Android draws a notification's icon in one colour: the app's own would be a square. */
function withNotifications(config) {
  const withIcon = withDangerousMod(config, [
    'android',
    (project) => {
      const folder = path.join(project.modRequest.platformProjectRoot, 'app/src/main/res/drawable')
      mkdirSync(folder, { recursive: true })
      copyFileSync(path.join(__dirname, 'icons/notification.xml'), path.join(folder, `${ICON}.xml`))
      return project
    },
  ])
  return withAndroidManifest(withIcon, (project) => {
    const application = getMainApplicationOrThrow(ensureToolsAvailable(project.modResults))
    const add = (name, ...value) =>
      addMetaDataItemToMainApplication(application, `${firebase}_${name}`, ...value)
    add('icon', `@drawable/${ICON}`, 'resource')
    add('channel_id', CHANNEL)
    // @react-native-firebase/messaging has an empty one in its own manifest.
    const isChannel = ({ $ }) => $['android:name'] === `${firebase}_channel_id`
    application['meta-data'].find(isChannel).$['tools:replace'] = 'android:value'
    return project
  })
}

module.exports = { withNotifications, ICON, CHANNEL }
