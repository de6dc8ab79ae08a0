import { readFileSync } from 'node:fs'
import type { ExpoConfig } from 'expo/config'
import { type ConfigPlugin, withAppDelegate, withMainActivity } from 'expo/config-plugins'
import { withCleverTap } from './config/cleverTap'
import { firebasePods, withFirebase } from './config/firebase'
import { insertLines } from './config/insertLines'
import { withoutKeychainBackup } from './config/keychainBackup'
import linkPaths from './config/linkPaths.json'
import { loadSettings } from './config/load'
import { withNotifications } from './config/notifications'
import { withReleases } from './config/releases'
import { withRestart } from './config/restart'
import { withSegment } from './config/segment'
import { withStartIntent } from './config/startIntent'
import { withUsageTexts } from './config/usageTexts'
import { version } from './package.json'

const settings = loadSettings()
const usesLocalServices = Object.values(settings).some((value) => value.startsWith('http://'))

/** The phones start the root component under the name that the app registers it by. */
const withRegistryName: ConfigPlugin = (config) => {
  const name = JSON.stringify(settings.APP_REGISTRY_NAME)
  const withAndroid = withMainActivity(config, (project) => {
    const source = project.modResults.contents
    const renamed = source.replace(/(getMainComponentName\(\): String = )"main"/, `$1${name}`)
    if (renamed === source) throw new Error('The native project names its root component elsewhere')
    project.modResults.contents = renamed
    return project
  })
  return withAppDelegate(
    withAndroid,
    insertLines({
      'var reactNativeFactory:': [`var reactNativeFactoryModuleName: String { ${name} }`],
    })
  )
}

const cleverTap = (name: string) =>
  settings[`${settings.DEFAULT_TESTNET?.toUpperCase()}_CLEVERTAP_${name}`]

/**
 * The domains whose links open the app, and their paths. Phones take only those that can prove it over https.
 * The website may share the links' domain, and its pages belong to the browser.
 */
const linkHosts = new Map<string, string[]>(
  [
    { url: settings.DYNAMIC_LINK_DOMAIN_URI_PREFIX, paths: ['/*'] },
    { url: settings.UNIVERSAL_LINK_ORIGIN, paths: Object.values(linkPaths) },
  ].flatMap(({ url, paths }) => (url?.startsWith('https:') ? [[new URL(url).host, paths]] : []))
)

const mark = './config/icons/mark.png'

const interFaces = [
  ['400Regular', 'Inter-Regular'],
  ['500Medium', 'Inter-Medium'],
  ['600SemiBold', 'Inter-SemiBold'],
  ['700Bold', 'Inter-Bold'],
] as const
const interFile = (face: string) =>
  `node_modules/@expo-google-fonts/inter/${face}/Inter_${face}.ttf`

/** Persona's Android library stands in a repository of its maker, which the app has to name as well. */
const personaRepositories =
  readFileSync(require.resolve('react-native-persona/android/build.gradle'), 'utf8').match(
    /https:\S+\/releases/g
  ) ?? []

const config: ExpoConfig = {
  name: 'Zentavo',
  slug: 'zentavo',
  version,
  scheme: settings.DEEP_LINK_URL_SCHEME,
  icon: './config/icons/icon.png',
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  platforms: ['android', 'ios', 'web'],
  ios: {
    bundleIdentifier: settings.APP_BUNDLE_ID,
    supportsTablet: false,
    buildNumber: settings.BUILD_NUMBER || '1',
    appleTeamId: settings.APPLE_TEAM_ID || undefined,
    // Apple doesn't sign apps of free accounts that have the entitlement, even for no domain.
    ...(linkHosts.size > 0 && {
      associatedDomains: [...linkHosts.keys()].map((host) => `applinks:${host}`),
    }),
  },
  android: {
    package: settings.APP_BUNDLE_ID,
    versionCode: Number(settings.BUILD_NUMBER || 1),
    intentFilters: [...linkHosts].map(([host, paths]) => ({
      action: 'VIEW',
      autoVerify: true,
      category: ['BROWSABLE', 'DEFAULT'],
      data: [
        { scheme: 'https', host },
        ...paths.map((path) => ({ pathPattern: path.replace('*', '.*') })),
      ],
    })),
    adaptiveIcon: { foregroundImage: mark, monochromeImage: mark, backgroundColor: '#FFFFFF' },
    // Packages ask for these on behalf of functions that the app doesn't use. People see them in the store.
    blockedPermissions: [
      'android.permission.ACTIVITY_RECOGNITION',
      'android.permission.RECORD_AUDIO',
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.WRITE_CONTACTS',
    ],
  },
  web: { bundler: 'metro', output: 'single' },
  plugins: [
    [
      withCleverTap as unknown as string,
      { accountId: cleverTap('ACCOUNT_ID'), token: cleverTap('TOKEN') },
    ],
    [
      'expo-build-properties',
      {
        android: {
          // Plain http is for the services on a developer's machine alone. Debug builds have it anyway.
          usesCleartextTraffic: usesLocalServices && !!process.env.CONFIG,
          extraMavenRepos: personaRepositories,
        },
        // Firebase's Swift pods need frameworks, and what includes React Native's headers can't be built as
        // one. Expo sees to that itself only for pods that depend on "React-Core".
        ios: {
          // What is built with Xcode 27 has to live in a scene. This changes the app's start, so it stands
          // before all that puts something there: the last one listed is the first to write.
          enableSceneSupport: true,
          useFrameworks: 'static',
          forceStaticLinking: [...firebasePods, 'react-native-launch-arguments'],
        },
      },
    ],
    withRegistryName as unknown as string,
    [withFirebase as unknown as string, settings],
    withoutKeychainBackup as unknown as string,
    withNotifications as unknown as string,
    withRestart as unknown as string,
    withSegment as unknown as string,
    withStartIntent as unknown as string,
    withUsageTexts as unknown as string,
    [withReleases as unknown as string, { holdsMoney: settings.DEFAULT_TESTNET === 'mainnet' }],
    ['react-native-auth0', { domain: settings.AUTH0_DOMAIN }],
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
    ['expo-splash-screen', { image: mark, imageWidth: 200, backgroundColor: '#FFFFFF' }],
  ],
  experiments: { reactCompiler: true },
}

export default config
