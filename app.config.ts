import type { ExpoConfig } from 'expo/config'
import {
  AndroidConfig,
  type ConfigPlugin,
  withAndroidManifest,
  withAppDelegate,
  withMainActivity,
} from 'expo/config-plugins'
import { withoutKeychainBackup } from './config/keychainBackup'
import { loadSettings } from './config/load'
import { version } from './package.json'

const settings = loadSettings()
const usesLocalServices = Object.values(settings).some((value) => value.startsWith('http://'))

/** The phones start the root component under the name that the app registers it by. */
const withRegistryName: ConfigPlugin = (config) => {
  const rename = (source: string) => {
    const renamed = source.replace(
      /(getMainComponentName\(\): String = |withModuleName: )"main"/,
      `$1"${settings.APP_REGISTRY_NAME}"`
    )
    if (renamed === source) throw new Error('The native project names its root component elsewhere')
    return renamed
  }
  const withAndroid = withMainActivity(config, (project) => {
    project.modResults.contents = rename(project.modResults.contents)
    return project
  })
  return withAppDelegate(withAndroid, (project) => {
    project.modResults.contents = rename(project.modResults.contents)
    return project
  })
}

/** CleverTap's client reads its account from the native projects; without one it is off. */
const cleverTap = (name: string) =>
  settings[`${settings.DEFAULT_TESTNET?.toUpperCase()}_CLEVERTAP_${name}`] ?? ''

const withCleverTapAccount: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const { getMainApplicationOrThrow, addMetaDataItemToMainApplication } = AndroidConfig.Manifest
    const application = getMainApplicationOrThrow(project.modResults)
    for (const name of ['ACCOUNT_ID', 'TOKEN']) {
      addMetaDataItemToMainApplication(application, `CLEVERTAP_${name}`, cleverTap(name))
    }
    return project
  })

const interFaces = [
  ['400Regular', 'Inter-Regular'],
  ['500Medium', 'Inter-Medium'],
  ['600SemiBold', 'Inter-SemiBold'],
  ['700Bold', 'Inter-Bold'],
] as const
const interFile = (face: string) =>
  `node_modules/@expo-google-fonts/inter/${face}/Inter_${face}.ttf`

/** What an iPhone says when the app asks for these. It ends an app that asks without a reason. */
const reasonsToAsk = {
  en: {
    NSFaceIDUsageDescription: 'Opens your wallet and approves payments in place of your PIN.',
    NSUserTrackingUsageDescription: 'Tells us which of our ads bring people to the app.',
  },
  es: {
    NSFaceIDUsageDescription: 'Abre tu wallet y aprueba pagos en lugar de tu PIN.',
    NSUserTrackingUsageDescription: 'Nos dice cuáles de nuestros anuncios traen gente a la app.',
  },
}

const config: ExpoConfig = {
  name: 'Zentavo',
  slug: 'zentavo',
  version,
  scheme: settings.DEEP_LINK_URL_SCHEME,
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  platforms: ['android', 'ios', 'web'],
  ios: {
    bundleIdentifier: settings.APP_BUNDLE_ID,
    supportsTablet: false,
    infoPlist: {
      ...reasonsToAsk.en,
      CleverTapAccountID: cleverTap('ACCOUNT_ID'),
      CleverTapToken: cleverTap('TOKEN'),
    },
  },
  android: {
    package: settings.APP_BUNDLE_ID,
    // Packages ask for these on behalf of functions that the app doesn't use. People see them in the store.
    blockedPermissions: [
      'android.permission.ACTIVITY_RECOGNITION',
      'android.permission.SYSTEM_ALERT_WINDOW',
    ],
  },
  locales: { es: { ios: reasonsToAsk.es } },
  web: { bundler: 'metro', output: 'single' },
  plugins: [
    withRegistryName as unknown as string,
    withCleverTapAccount as unknown as string,
    withoutKeychainBackup as unknown as string,
    [
      'expo-font',
      {
        android: {
          fonts: interFaces.map(([face, fontFamily]) => ({
            fontFamily,
            fontDefinitions: [{ path: interFile(face), weight: 400 }],
          })),
        },
        ios: { fonts: interFaces.map(([face]) => interFile(face)) },
      },
    ],
    // Plain http is for the services on a developer's machine alone.
    ['expo-build-properties', { android: { usesCleartextTraffic: usesLocalServices } }],
  ],
  experiments: { reactCompiler: true },
}

export default config
