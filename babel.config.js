module.exports = (api) => {
  const isTest = api.env('test')
  const isWeb = api.caller((caller) => caller?.platform === 'web')
  return {
    presets: [['babel-preset-expo', { web: { reanimated: false } }]],
    plugins: [
      // Jest runs CommonJS, which has no import() of its own.
      ...(isTest ? ['@babel/plugin-transform-dynamic-import'] : []),
      // Phones get the code of animations as text, too, for their other thread.
      ...(isWeb ? [['react-native-worklets/plugin', { omitNativeOnlyData: true }]] : []),
    ],
  }
}
