const path = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')
const { loadSettings } = require('./config/load')
const { cacheVersion } = require('./scripts/bundle/directImports')
const { splitForWeb } = require('./scripts/bundle/splitForWeb')
const { TABLE_ASSET_EXTENSION, writeTableAssets } = require('./scripts/tableAssets')

// The one variable through which the settings reach the bundle (src/buildSettings.ts). The serializer
// puts it in, so a changed setting needs no cleared cache.
process.env.EXPO_PUBLIC_SETTINGS = JSON.stringify(loadSettings())

const config = getDefaultConfig(__dirname)

/** Another file than index.ts to start from: the benchmark's floor, the style guide. */
const otherEntry = process.env.APP_ENTRY
const textSizesInRem = path.join(__dirname, 'src/platform/styleValue.web.js')

const tableAssets = writeTableAssets()
config.resolver.assetExts.push('woff2', TABLE_ASSET_EXTENSION)

// The app's log stands in the browser's console or the phone's debugger, not in the terminal too.
config.server.forwardClientLogs = false

// Metro asks this once for each bundle.
config.transformer.getTransformOptions = async (_entries, { dev, platform }) => {
  if (!dev && platform !== 'web' && !process.env.CONFIG) {
    throw new Error(
      'A release build needs CONFIG: mainnets, testnets or another file of config/. ' +
        'CONFIG=local asks for the made-up keys, plain http and debug logs of the local services.'
    )
  }
  // A module runs when it is first used, not when the app starts.
  return { transform: { inlineRequires: true } }
}

config.cacheVersion = cacheVersion
// With PLAIN_BUNDLE=1 the browser's bundle is as Expo makes it: it starts slower, and works without
// scripts/bundle, should a new version of Expo break that.
const isPlain = !!process.env.PLAIN_BUNDLE
if (!isPlain) {
  config.serializer.customSerializer = splitForWeb(config.serializer.customSerializer)
}

config.resolver.resolveRequest = (context, name, platform) => {
  const { originModulePath, resolveRequest } = context
  const isWebExport = !isPlain && platform === 'web' && context.customResolverOptions?.exporting
  const entry = otherEntry ?? (isWebExport && 'scripts/bundle/webEntry.ts')
  if (entry && /^\.\/index(\.ts)?$/.test(name) && path.dirname(originModulePath) === __dirname) {
    return { type: 'sourceFile', filePath: path.resolve(__dirname, entry) }
  }
  if (isWebExport && name === config.transformer.asyncRequireModulePath) {
    return { type: 'sourceFile', filePath: path.join(__dirname, 'scripts/bundle/importLater.js') }
  }
  if (
    platform === 'web' &&
    name.endsWith('/normalizeValueWithProperty') &&
    originModulePath !== textSizesInRem
  ) {
    return { type: 'sourceFile', filePath: textSizesInRem }
  }
  if (platform !== 'web' && tableAssets.has(name)) {
    return { type: 'sourceFile', filePath: tableAssets.get(name) }
  }
  if (/[\\/]viem[\\/]/.test(originModulePath) && name.startsWith('@scure/bip39/wordlists/')) {
    // viem only passes the word lists of recovery phrases on. Nobody takes them from there, and the app has
    // most of them in a part that loads when a phrase is typed in (src/web3/phraseChecks.ts).
    return { type: 'empty' }
  }
  if (originModulePath.endsWith('browserReplay.js') && name.includes('/browser/')) {
    // The phones' error reporter would bring all of the browser's, to record pages that phones don't have.
    return { type: 'empty' }
  }
  if (name === '@walletconnect/safe-json') {
    return { type: 'sourceFile', filePath: path.join(__dirname, 'src/platform/safeJson.ts') }
  }
  if (name === 'viem' && /[\\/]@walletconnect[\\/]/.test(originModulePath)) {
    // WalletConnect would bring a second viem for one function, `recoverAddress`.
    const filePath = path.join(
      __dirname,
      'node_modules/viem/_esm/utils/signature/recoverAddress.js'
    )
    return { type: 'sourceFile', filePath }
  }
  if (name === 'multiformats/basics') {
    // Metro would warn of this package as of the next one.
    return { type: 'sourceFile', filePath: require.resolve(name) }
  }
  if (name === '@noble/hashes/crypto') {
    // Metro takes the package's own hint for browsers for a file that it doesn't export, and says so.
    const folder = path.dirname(require.resolve(name, { paths: [path.dirname(originModulePath)] }))
    return { type: 'sourceFile', filePath: path.join(folder, 'crypto.js') }
  }
  return resolveRequest(context, name, platform)
}

module.exports = config
