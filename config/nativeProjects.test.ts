/** @jest-environment node */
import { execFile } from 'node:child_process'
import {
  copyFileSync,
  existsSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { promisify } from 'node:util'
import { locales } from 'src/i18n/locales'
import { loadSettings } from './load'

/**
 * Rejects when the command ends with an error, so a failed prebuild stops the tests in beforeAll.
 */
const run = promisify(execFile)
const repository = path.join(__dirname, '..')

/** Both projects as `npm run prebuild` makes them, in a folder of their own. */
class Projects {
  /**
   * Set before the constructor's body runs, which already fills the folder. mkdtempSync adds a
   * random ending, so set-ups and parallel runs don't meet.
   */
  readonly folder = mkdtempSync(path.join(tmpdir(), 'zentavo-projects-'))

  /**
   * The settings reach the prebuild as environment variables. loadSettings takes one only if the
   * chosen .env file has a line for its name; any other is ignored there.
   */
  constructor(private readonly settings: Record<string, string>) {
    for (const name of ['app.config.ts', 'config', 'node_modules']) {
      symlinkSync(path.join(repository, name), path.join(this.folder, name))
    }
    // Copied, not linked like the rest: prebuild may rewrite the scripts in package.json, and
    // through a link it would change the repository's.
    copyFileSync(path.join(repository, 'package.json'), path.join(this.folder, 'package.json'))
    // The tests ask only whether the services files arrive in the projects, so nearly empty ones
    // do. Each set-up has both in its folder, and its settings alone decide which are used.
    writeFileSync(path.join(this.folder, 'google-services.json'), '{}')
    writeFileSync(path.join(this.folder, 'GoogleService-Info.plist'), '<plist><dict/></plist>')
  }

  async generate() {
    // The first two are named only to be left out of env: the child process shall not inherit them
    // from the test run.
    const { EXPO_PUBLIC_SETTINGS, JEST_WORKER_ID, ...env } = process.env
    const expo = path.join(repository, 'node_modules/expo/bin/cli')
    // The set-up's settings are spread last, so they win over the shell's variables and over the
    // CONFIG given here: "all" is generated with mainnets. Other variables of the shell still get
    // through.
    await run(process.execPath, [expo, 'prebuild', '--no-install', '--platform', 'all'], {
      cwd: this.folder,
      env: { ...env, NODE_ENV: 'development', CI: '1', CONFIG: '', ...this.settings },
    })
  }

  read(file: string) {
    const full = path.join(this.folder, file)
    // A missing file counts as empty and doesn't throw, so a test can ask for a services file that
    // shouldn't be there. A check that something is absent therefore passes without the file, too.
    return existsSync(full) ? readFileSync(full, 'utf8') : ''
  }

  /** The texts of a key of a property list. */
  listed(file: 'Info.plist' | 'Zentavo.entitlements', key: string) {
    // Takes a single string or a whole array, which may run over several lines, and finds the key
    // at whatever depth it stands. Both come out as a list: a CFBundleVersion of 1042 gives
    // ['1042'], and a missing key gives [].
    const [, value = ''] =
      this.read(`ios/Zentavo/${file}`).match(
        new RegExp(`<key>${key}</key>\\s*(<string>.*?</string>|<array>[^]*?</array>)`)
      ) ?? []
    return [...value.matchAll(/<string>(.*?)<\/string>/g)].map(([, text]) => text)
  }

  /** An element of Android's manifest with all that stands in it. */
  declared(name: string) {
    const manifest = this.read('android/app/src/main/AndroidManifest.xml')
    // Finds the element only if android:name is its first attribute. The rest of that line is
    // caught with it, which for an element without children is all there is.
    const [, tag, rest] = manifest.match(new RegExp(`<([\\w-]+) (android:name="${name}".*)`)) ?? []
    if (!tag || rest!.endsWith('/>')) return rest ?? ''
    const from = manifest.indexOf(rest!)
    // For an element with children the text goes on to the first closing tag of its kind. So
    // .MainActivity comes with its intent filters, up to its closing activity tag.
    return manifest.slice(from, manifest.indexOf(`</${tag}>`, from))
  }
}

/**
 * The folders are made as soon as this is evaluated, the projects only in beforeAll. In "all", the
 * prefix MAINNET_ has to agree with DEFAULT_TESTNET in the mainnets settings, since app.config.ts
 * builds the names of CleverTap's settings from it.
 */
const setUps = {
  'no vendor': new Projects({}),
  "Android's Firebase file": new Projects({ FIREBASE_ANDROID_FILE: 'google-services.json' }),
  "iOS's Firebase file": new Projects({ FIREBASE_IOS_FILE: 'GoogleService-Info.plist' }),
  all: new Projects({
    CONFIG: 'mainnets',
    FIREBASE_ANDROID_FILE: 'google-services.json',
    FIREBASE_IOS_FILE: './GoogleService-Info.plist',
    UNIVERSAL_LINK_ORIGIN: 'https://zentavo.example',
    DYNAMIC_LINK_DOMAIN_URI_PREFIX: 'https://go.zentavo.example/',
    MAINNET_CLEVERTAP_ACCOUNT_ID: 'TES-TAC-COUN',
    MAINNET_CLEVERTAP_TOKEN: 'TES-TOK',
    AUTH0_DOMAIN: 'auth.zentavo.example',
    BUILD_NUMBER: '1042',
    APPLE_TEAM_ID: 'TEAM123456',
  }),
}
const { 'no vendor': plain, all } = setUps

beforeAll(async () => {
  // The prebuilds can run side by side because each works in its own folder. The tests afterwards
  // only read what they made, so their order doesn't matter.
  await Promise.all(Object.values(setUps).map((projects) => projects.generate()))
}, 300_000) // 15 s when the machine has nothing else to do
afterAll(() => {
  // Removing a folder takes away the links in it, not the repository's files that they lead to.
  for (const { folder } of Object.values(setUps)) rmSync(folder, { recursive: true })
})

// One file without the other is tested both ways, because withFirebase decides for each platform
// by itself: a missing file may neither stop the prebuild nor turn the other phone's Firebase off.
test.each([
  { setUp: 'no vendor', android: false, ios: false },
  { setUp: "Android's Firebase file", android: true, ios: false },
  { setUp: "iOS's Firebase file", android: false, ios: true },
  { setUp: 'all', android: true, ios: true },
] as const)('with $setUp, Firebase is on where its file is, and with it push', (expected) => {
  const projects = setUps[expected.setUp]
  expect({
    file: !!projects.read('android/app/google-services.json'),
    plugin: projects.read('android/app/build.gradle').includes('com.google.gms.google-services'),
    mayNotify: !!projects.declared('android.permission.POST_NOTIFICATIONS'),
  }).toEqual({ file: expected.android, plugin: expected.android, mayNotify: expected.android })
  // The lists are compared whole: ['development'] and ['remote-notification'] are what withPush
  // sets, and without the file neither key may be there.
  expect({
    file: !!projects.read('ios/Zentavo/GoogleService-Info.plist'),
    starts: projects.read('ios/Zentavo/AppDelegate.swift').includes('FirebaseApp.configure()'),
    entitlement: projects.listed('Zentavo.entitlements', 'aps-environment'),
    background: projects.listed('Info.plist', 'UIBackgroundModes'),
  }).toEqual({
    file: expected.ios,
    starts: expected.ios,
    entitlement: expected.ios ? ['development'] : [],
    background: expected.ios ? ['remote-notification'] : [],
  })
})

test("the app's links and the short ones open it, once their hosts are reached over https", () => {
  const hosts = ['zentavo.example', 'go.zentavo.example']
  const activity = all.declared('.MainActivity')
  // app.config.ts makes one intent filter for each host, so two hosts give two of these.
  expect(activity.match(/android:autoVerify="true"/g)).toHaveLength(hosts.length)
  const domains = 'com.apple.developer.associated-domains'
  expect(all.listed('Zentavo.entitlements', domains).sort()).toEqual(
    hosts.map((host) => `applinks:${host}`).sort()
  )
  // Apple signs no app of a free account that has this entitlement, even if it lists nothing.
  expect(plain.read('ios/Zentavo/Zentavo.entitlements')).not.toContain(domains)
})

test.each([
  ['https://zentavo.example/pay', true],
  ['https://zentavo.example/cash-in-success/simplex', true],
  ['https://zentavo.example/jumpstart/0x12/celo-mainnet', true],
  ['https://zentavo.example/wc', true],
  ['https://go.zentavo.example/l/x7', true],
  // The website has the same host, and its pages open in the browser.
  ['https://zentavo.example/', false],
  ['https://zentavo.example/terms', false],
  ['https://zentavo.example/payments', false],
])('Android opens %s in the app: %s', (url, isOpened) => {
  const { host, pathname } = new URL(url)
  const filters = all.declared('.MainActivity').split('<intent-filter')
  // The quotes belong to the search: without the first one, zentavo.example would also be found in
  // go.zentavo.example.
  const ofHost = filters.find((filter) => filter.includes(`android:host="${host}"`))!
  const patterns = [...ofHost.matchAll(/android:pathPattern="(.+?)"/g)]
  expect(patterns.some(([, pattern]) => new RegExp(`^${pattern}$`).test(pathname))).toBe(isOpened)
})

test("CleverTap's messages are shown, and nobody but the app's own Firebase hands them over", () => {
  const service = 'com.clevertap.android.sdk.pushnotification.fcm.FcmMessageListenerService'
  expect(all.declared(service)).toContain('android:exported="false"')
  // The event stands in the service's nested intent filter, so this also needs declared() to
  // return the children.
  expect(all.declared(service)).toContain('com.google.firebase.MESSAGING_EVENT')
  expect(all.declared('CLEVERTAP_NOTIFICATION_ICON')).toContain('"notification_icon"')
  // This set-up names no CleverTap account, and withCleverTap then has to leave the manifest
  // alone.
  expect(plain.read('android/app/src/main/AndroidManifest.xml')).not.toMatch(/com.clevertap|_TOKEN/)
})

test("Android's notifications have an icon of their own, and the app's channel", () => {
  const firebase = 'com.google.firebase.messaging.default_notification'
  expect(all.declared(`${firebase}_icon`)).toContain('"@drawable/notification_icon"')
  expect(all.read('android/app/src/main/res/drawable/notification_icon.xml')).toContain('<vector')
  // A library's manifest may declare the same item with another value. Without tools:replace the
  // merging of the manifests would stop at that.
  expect(all.declared(`${firebase}_channel_id`)).toContain(
    'android:value="CleverTapChannelId" tools:replace="android:value"'
  )
})

test('an iPhone says why the app asks for something in each of its languages', () => {
  const info = plain.read('ios/Zentavo/Info.plist')
  const reasons = [...info.matchAll(/<key>(NS\w+UsageDescription)<\/key>\s*<string>(.*)</g)]
  const keys = reasons.map(([, key]) => key)
  expect(keys).toContain('NSPhotoLibraryAddUsageDescription') // "Save Image" in the share sheet
  const english = reasons.map(([, , text]) => text!)
  // A text with PRODUCT_NAME is a package's stock sentence, for which the app has given no reason
  // of its own.
  expect(english.filter((text) => text.includes('PRODUCT_NAME'))).toEqual([])

  const project = plain.read('ios/Zentavo.xcodeproj/project.pbxproj')
  for (const tag of Object.keys(locales).filter((tag) => tag !== 'en-US')) {
    // Xcode's folders go by language, not region: a tag like es-419 becomes es.lproj. Chinese
    // needs its script instead, so zh-CN becomes zh-Hans.lproj.
    const folder = `${tag === 'zh-CN' ? 'zh-Hans' : tag.split('-')[0]}.lproj`
    const strings = plain.read(`ios/Zentavo/Supporting/${folder}/InfoPlist.strings`)
    // Reads lines of the form key = "text"; and passes over a text with a quotation mark in it,
    // whose key would then be missing below.
    const texts = new Map(
      [...strings.matchAll(/^(\w+) = "([^"]+)";$/gm)].map(([, key, text]) => [key, text])
    )
    // The folder stands on both sides only so that a failure shows which language it is about.
    expect([folder, [...texts.keys()].sort()]).toEqual([folder, keys.sort()])
    // An English sentence among the texts means that one was left untranslated.
    expect(english.filter((text) => [...texts.values()].includes(text))).toEqual([])
    // The file on disk isn't enough: Xcode packs only what its project lists.
    expect(project).toContain(`${folder}/InfoPlist.strings`)
  }
})

test("a release has its number, its signer and its settings' name from the settings", () => {
  // The line break belongs to the check, or 10421 would pass as well.
  expect(all.read('android/app/build.gradle')).toMatch(/versionCode 1042\n/)
  expect(all.listed('Info.plist', 'CFBundleVersion')).toEqual(['1042'])
  expect(all.read('ios/Zentavo.xcodeproj/project.pbxproj')).toContain(
    'DEVELOPMENT_TEAM = TEAM123456'
  )
  expect(all.read('ios/.xcode.env')).toContain('mainnets')
  // The same file from both set-ups: withReleases is told holdsMoney only when DEFAULT_TESTNET is
  // "mainnet", and only then may the build insist on the release key.
  const [forMoney, forTests] = [all, plain].map((projects) =>
    projects.read('android/app/build.gradle')
  )
  expect(forMoney).toContain('signingConfig = android.signingConfigs.release')
  expect(forMoney).toContain('A release for the main networks needs its key')
  expect(forTests).not.toContain('needs its key') // it may have the debug key
})

test("a key's password among the settings, which all go into the app, stops every build", () => {
  const own = path.join(plain.folder, 'own')
  writeFileSync(`${own}.env`, 'BUILD_NUMBER=1\nANDROID_KEY_PASSWORD=\n')
  // loadSettings joins the name to the config folder and adds ".env", so a file elsewhere is
  // reached by a relative path without its ending. The setting's name alone makes it throw, before
  // any value is read.
  expect(() => loadSettings(path.relative(__dirname, own))).toThrow('ANDROID_KEY_PASSWORD')
})

// Built with Xcode 27, an app without scenes ends at once.
test.each(['no vendor', 'all'] as const)(
  'with %s, an iPhone starts the app in a scene',
  (setUp) => {
    const delegate = setUps[setUp].read('ios/Zentavo/AppDelegate.swift')
    // The scene's class may come from either side: with CleverTap it is the SceneDelegate written
    // into AppDelegate.swift, otherwise one of Expo's. So the sources are searched together.
    const ofExpo = ['ExpoAppSceneDelegate', 'ExpoReactNativeFactoryProvider'].map((name) =>
      readFileSync(
        path.join(repository, `node_modules/expo/ios/AppDelegates/${name}.swift`),
        'utf8'
      )
    )
    const [sceneDelegate] = setUps[setUp].listed('Info.plist', 'UISceneDelegateClassName')
    // "$(PRODUCT_MODULE_NAME).SceneDelegate" becomes "SceneDelegate", as the Swift source declares
    // it.
    const className = sceneDelegate?.replace('$(PRODUCT_MODULE_NAME).', '')
    expect([delegate, ...ofExpo].join('\n')).toMatch(
      new RegExp(`^class ${className}: ExpoAppSceneDelegate|^@objc\\(${className}\\)`, 'm')
    )
    // Under any other name Expo would look for a component "main".
    const [, property, component] = delegate.match(/var (\w+): String \{ "(.+)" \}/) ?? []
    expect(ofExpo.join('\n')).toContain(
      `factory.startReactNative(\n      withModuleName: provider.${property}`
    )
    // The name comes from the settings of the test's own process, so "all", generated with
    // mainnets, has to carry the same one.
    expect(component).toBe(loadSettings().APP_REGISTRY_NAME)
    expect(delegate).not.toContain('startReactNative(') // a second time, in a window that nobody sees
  }
)

test("the link of CleverTap's message that starts an iPhone's app is there before JavaScript asks", () => {
  const [, connects] = all
    .read('ios/Zentavo/AppDelegate.swift')
    .split('class SceneDelegate: ExpoAppSceneDelegate')
  // The order is what counts: read the tap's response, tell CleverTap, and only then let Expo
  // connect the scene. If the call is missing, -1 fails the next comparison.
  const tells = connects!.indexOf('"applicationDidLaunchWithOptions:"')
  expect(tells).toBeGreaterThan(connects!.indexOf('connectionOptions.notificationResponse'))
  expect(connects!.indexOf('super.scene(')).toBeGreaterThan(tells)
})

test('iOS tells Segment of links and CleverTap of its start, by names that their libraries have', () => {
  const delegate = all.read('ios/Zentavo/AppDelegate.swift')
  const byName = /(?:objc_getClass|NSSelectorFromString)\("(.+?)"\)/g
  // Classes and methods looked up by text are unknown to the compiler, and a renamed one would
  // just do nothing on the phone. So each name found must occur in one of the two libraries'
  // sources.
  const names = [...delegate.matchAll(byName)].map(([, name]) => name!)
  expect(names).toEqual(expect.arrayContaining(['AnalyticsReactNative', 'CleverTapReactManager']))
  const libraries = [
    '@segment/analytics-react-native/ios/AnalyticsReactNative.swift',
    'clevertap-react-native/ios/CleverTapReact/CleverTapReactManager.h',
  ].map((file) => readFileSync(path.join(repository, 'node_modules', file), 'utf8'))
  expect(names.filter((name) => !libraries.some((source) => source.includes(name)))).toEqual([])
  expect(delegate.match(/tellSegment\(url/g)).toHaveLength(2) // the scheme's links, and the site's
})

test('a link opens the app once: its old intent is gone before anybody reads it', () => {
  const activity = all.read('android/app/src/main/java/app/zentavo/MainActivity.kt')
  // Only what follows the start of onCreate is searched. dropForgedTap is defined above it, and
  // that definition would otherwise be found first.
  const [, onCreate] = activity.split('override fun onCreate(')
  const forgets = onCreate!.indexOf('intent = Intent(Intent.ACTION_MAIN)')
  // Needed before the loop: with -1 for a missing line, any reader's position would count as
  // later.
  expect(forgets).toBeGreaterThan(-1)
  for (const reader of ['dropForgedTap(', 'super.onCreate(']) {
    expect(onCreate!.indexOf(reader)).toBeGreaterThan(forgets)
  }
})

test("no vendor's client that watches Android's activities sees the link that starts one", () => {
  const activity = all.read('android/app/src/main/java/app/zentavo/MainActivity.kt')
  const [, onCreate] = activity.split('override fun onCreate(')
  // The link is kept aside, taken out of the intent for super.onCreate, and put back on the very
  // next line. [^}]* allows other lines in between but no closing brace, so it all has to happen
  // in one block.
  expect(onCreate).toMatch(
    /val link = intent\.data\n\s*intent\.data = null\n[^}]*super\.onCreate\(.*\n\s*intent\.data = link\n/
  )
})

// A client that puts itself before the AppDelegate's methods would tell its maker the links. It only catches
// calls that Objective-C sends.
test('an iPhone hands links to the AppDelegate by a call of Swift', () => {
  // These are Expo's installed sources, not the generated project: an update of Expo that changes
  // the way of the call shows here.
  const [forwarder, delegate] = ['SceneEventForwarder', 'ExpoAppDelegate'].map((name) =>
    readFileSync(path.join(repository, `node_modules/expo/ios/AppDelegates/${name}.swift`), 'utf8')
  )
  expect(forwarder).toContain('var appDelegate: () -> ExpoAppDelegate?')
  expect(forwarder).toContain('delegate?.application(application, open: url, options: options)')
  expect(delegate).toMatch(/^ {2}open func application\(_ app: UIApplication, open url: URL/m)
})

test("what a page asks on a phone is headed by the page's host, and Android gives no camera before", () => {
  const webView = 'node_modules/react-native-webview'
  const dialogs = plain
    .read(`${webView}/apple/RNCWebViewImpl.m`)
    .match(/alertControllerWithTitle:\S+/g)
  // The set folds the dialogs into their different titles. Just one may remain, the host of the
  // current page, so a single dialog with another title fails.
  expect(new Set(dialogs)).toEqual(
    new Set(['alertControllerWithTitle:webView.backForwardList.currentItem.URL.host'])
  )
  const client = 'android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java'
  const [, question] = plain.read(`${webView}/${client}`).split('void onPermissionRequest(')
  const asks = question!.indexOf('.setTitle(host)')
  expect(asks).toBeGreaterThan(-1)
  // The grant has to come after the question in the method's text.
  expect(question!.indexOf('request.grant(')).toBeGreaterThan(asks)
})

test("Android's app restarts by another process, which starts nothing of it", () => {
  const library = path.join(repository, 'node_modules/react-native-restart')
  const module = 'android/src/main/java/com/reactnativerestart/RestartModule.java'
  expect(readFileSync(path.join(library, module), 'utf8')).toContain(
    'ProcessPhoenix.triggerRebirth('
  )
  expect(readFileSync(path.join(library, 'src/NativeRNRestart.ts'), 'utf8')).toContain(
    '"RNRestart"'
  )
  const [, onCreate] = all
    .read('android/app/src/main/java/app/zentavo/MainApplication.kt')
    .split('override fun onCreate(')
  // The process that restarts the app has ":phoenix" in its name and runs the same onCreate. It
  // has to return there before anything starts.
  const leaves = onCreate!.search(/if \(":phoenix" in .*\) return/)
  expect(leaves).toBeGreaterThan(-1)
  for (const start of ['ActivityLifecycleCallback', 'CleverTapRnAPI', 'loadReactNative(']) {
    // A start that is missing altogether gives -1 and fails as well.
    expect(onCreate!.indexOf(start)).toBeGreaterThan(leaves)
  }
})

// Expo does it for those that depend on "React-Core" (precompiled_modules.rb of expo-modules-autolinking).
test('no pod that includes the headers of the prebuilt React Native is built as a framework', async () => {
  const linking = require.resolve('expo-modules-autolinking/package.json')
  const bin = 'bin/expo-modules-autolinking.js'
  // Asks Expo's autolinking for the iOS packages instead of guessing them from package.json. The
  // larger maxBuffer is for the JSON, since execFile fails when the output outgrows its default.
  const { stdout } = await run(
    process.execPath,
    [`${path.dirname(linking)}/${bin}`, 'react-native-config', '--json', '--platform', 'ios'],
    { cwd: repository, maxBuffer: 1e8 }
  )
  const packages: { platforms: { ios?: { podspecPath: string } } }[] = Object.values(
    JSON.parse(stdout).dependencies
  )
  const asFrameworks = packages.flatMap(({ platforms: { ios } }) => {
    // A package without an iOS part gets a text that matches the pattern, so it drops out below
    // and ios! is reached only where there is one.
    const pod = ios ? readFileSync(ios.podspecPath, 'utf8') : 'React-Core'
    // install_modules_dependencies adds React-Core by itself, so a podspec that calls it needs no
    // mention here. What is left are the pods that Expo would build as frameworks.
    return /React-Core|install_modules_dependencies/.test(pod)
      ? []
      : [path.basename(ios!.podspecPath, '.podspec')]
  })
  // Without this an empty list would pass the last check without testing anything.
  expect(asFrameworks).not.toEqual([])
  const { 'ios.forceStaticLinking': linked } = JSON.parse(plain.read('ios/Podfile.properties.json'))
  // The property is a JSON text within the JSON file, hence the second parse. The list may hold
  // more pods than these, but none of them may be missing.
  expect(JSON.parse(linked)).toEqual(expect.arrayContaining(asFrameworks))
})
