import type { ExpoConfig } from 'expo/config'

const { loadSettings } = require('./config/load') as { loadSettings: () => Record<string, string> }
const { version } = require('./package.json') as { version: string }
const settings = loadSettings()

const config: ExpoConfig = {
  name: 'Zentavo',
  slug: 'zentavo',
  version,
  scheme: settings.DEEP_LINK_URL_SCHEME,
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  platforms: ['android', 'ios', 'web'],
  ios: { bundleIdentifier: settings.APP_BUNDLE_ID, supportsTablet: false },
  android: { package: settings.APP_BUNDLE_ID },
  web: { bundler: 'metro', output: 'single' },
  experiments: { reactCompiler: true },
}

export default config
