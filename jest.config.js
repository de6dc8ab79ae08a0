process.env.EXPO_PUBLIC_SETTINGS = JSON.stringify(require('./config/load').loadSettings('local'))

require('./scripts/setPatience')(process.argv.slice(2), 10_000)

// Packages that ship only ES modules, or React Native sources that Babel has to see. One that has a
// CommonJS build stays out: compiling is most of what a first run costs.
const transformed = [
  '(jest-)?react-native',
  '@react-native',
  'expo',
  '@expo',
  '@react-navigation',
  '@gorhom',
  '@sentry/react-native',
  '@segment',
  'standard-navigation',
  'uuid',
  'fuzzysort',
  'qr',
  'uint8arrays',
  'multiformats',
]

module.exports = {
  preset: 'jest-expo/web',
  transform: {
    // The app's own files go through the React Compiler, as in the builds (app.config.ts): what it keeps
    // from one drawing to the next changes what the app does.
    '^(?!.*/node_modules/).*\\.[jt]sx?$': [
      'babel-jest',
      { caller: { name: 'metro', bundler: 'jest', platform: 'web', supportsReactCompiler: true } },
    ],
  },
  // Real chains and services take their time when all tests run at once.
  testTimeout: 120_000,
  moduleNameMapper: {
    // Jest takes React Native Web's CommonJS files; one of the others would be a second copy. Those of styles
    // stay out: Reanimated fails in tests when it finds them.
    '^react-native-web/dist/(?!cjs/|exports/StyleSheet/)(.*)$': 'react-native-web/dist/cjs/$1',
    // As in the builds (metro.config.js).
    '^@walletconnect/safe-json$': '<rootDir>/src/platform/safeJson.ts',
  },
  setupFiles: ['./scripts/jestSetup.ts'],
  setupFilesAfterEnv: ['./scripts/jestWaits.ts', './testing/servicesPort.ts'],
  testMatch: ['**/*.test.ts', '**/*.test.tsx'],
  testPathIgnorePatterns: ['/node_modules/', '/android/', '/ios/', '/e2e/'],
  modulePathIgnorePatterns: ['/dist/', '/.cache/'],
  transformIgnorePatterns: [`/node_modules/(?!(${transformed.join('|')})[^/]*(/|$))`],
}
