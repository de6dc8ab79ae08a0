const { directImports } = require('./scripts/bundle/directImports')

module.exports = (api) => {
  const isTest = api.env('test')
  // Not in tests: the plugin changes its options as it goes, and Jest then finds nothing in its cache.
  const isWebApp = !isTest && api.caller((caller) => caller?.platform === 'web')
  return {
    presets: [['babel-preset-expo', isWebApp ? { web: { reanimated: false } } : {}]],
    plugins: [
      ...(isTest ? [] : [directImports]),
      // Jest runs CommonJS, which has no import() of its own.
      ...(isTest ? ['@babel/plugin-transform-dynamic-import'] : []),
      // Phones get the code of animations as text, too, for their other thread.
      ...(isWebApp ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : []),
    ],
  }
}
