const { mkdirSync, writeFileSync } = require('node:fs')
const path = require('node:path')
const { withAndroidManifest, withDangerousMod } = require('expo/config-plugins')

const keychainFiles =
  '<exclude domain="file" path="datastore/RN_KEYCHAIN.preferences_pb"/>' +
  '<exclude domain="sharedpref" path="SecureStore.xml"/>'
const header = '<?xml version="1.0" encoding="utf-8"?>\n'

/** The second is for Android 12 and later. */
const rules = {
  keychain_backup: `${header}<full-backup-content>${keychainFiles}</full-backup-content>\n`,
  keychain_extraction: `${header}<data-extraction-rules><cloud-backup>${keychainFiles}</cloud-backup><device-transfer>${keychainFiles}</device-transfer></data-extraction-rules>\n`,
}

/**
 * Android's backups leave the keychain out. Its items are encrypted under keys that never leave the
 * phone, so on another one they could be neither read nor taken for missing.
 */
function withoutKeychainBackup(config) {
  const withRules = withDangerousMod(config, [
    'android',
    (project) => {
      const folder = path.join(project.modRequest.platformProjectRoot, 'app/src/main/res/xml')
      mkdirSync(folder, { recursive: true })
      for (const [name, content] of Object.entries(rules)) {
        writeFileSync(path.join(folder, `${name}.xml`), content)
      }
      return project
    },
  ])
  return withAndroidManifest(withRules, (project) => {
    Object.assign(project.modResults.manifest.application[0].$, {
      'android:fullBackupContent': '@xml/keychain_backup',
      'android:dataExtractionRules': '@xml/keychain_extraction',
    })
    return project
  })
}

module.exports = { withoutKeychainBackup }
