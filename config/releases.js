const { appendFileSync } = require('node:fs')
const path = require('node:path')
const { withAppBuildGradle, withDangerousMod } = require('expo/config-plugins')

const keySettings = [
  'ANDROID_KEYSTORE_FILE',
  'ANDROID_KEYSTORE_PASSWORD',
  'ANDROID_KEY_ALIAS',
  'ANDROID_KEY_PASSWORD',
]

/** Everybody has the debug key: who signs with it can replace the installed app and read what it keeps. */
const stopWithoutKey = `
} else {
    tasks.matching { it.name == 'preReleaseBuild' }.configureEach {
        doFirst { throw new GradleException("A release for the main networks needs its key: set \${missing.join(', ')}.") }
    }`

/** Gradle reads the key's passwords itself, so they are written nowhere. Without them it has the debug key. */
const signing = (holdsMoney) => `
// The key's settings, from the environment or from Gradle's own properties.
def releaseKey = ${JSON.stringify(keySettings)}.collectEntries { [it, findProperty(it) ?: System.getenv(it)] }
def missing = releaseKey.findAll { !it.value }.keySet()
if (missing.isEmpty()) {
    android.signingConfigs {
        release {
            storeFile = new File(projectRoot).toPath().resolve(releaseKey.ANDROID_KEYSTORE_FILE).toFile()
            storePassword = releaseKey.ANDROID_KEYSTORE_PASSWORD
            keyAlias = releaseKey.ANDROID_KEY_ALIAS
            keyPassword = releaseKey.ANDROID_KEY_PASSWORD
        }
    }
    android.buildTypes.release.signingConfig = android.signingConfigs.release${holdsMoney ? stopWithoutKey : ''}
}
`

/** What only releases need of the native projects: Android's key, and the settings' name in Xcode. */
function withReleases(config, { holdsMoney }) {
  const withKey = withAppBuildGradle(config, (project) => {
    const isThere = project.modResults.contents.includes('def releaseKey') // if it wasn't cleaned
    if (!isThere) project.modResults.contents += signing(holdsMoney)
    return project
  })
  // Xcode has no environment of its own. It reads this file before it bundles.
  return withDangerousMod(withKey, [
    'ios',
    (project) => {
      const file = path.join(project.modRequest.platformProjectRoot, '.xcode.env')
      const name = process.env.CONFIG
      if (name) appendFileSync(file, `\nexport CONFIG="\${CONFIG:-${name}}"\n`)
      return project
    },
  ])
}

module.exports = { withReleases }
