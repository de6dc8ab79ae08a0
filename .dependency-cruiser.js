// The layers of the app, as the README draws them. `npm run lint` holds them.

const folders = (...names) => `^src/(${names.join('|')})/`

/**
 * Two patterns, since start.ts lies in src itself while the rest lies in a folder. No other file
 * of src may import what they match, but for StoreState.ts.
 */
const root = ['^src/start\\.ts$', folders('root')]
const connected = folders('components/connected')
/**
 * A folder that stands in none of these lists counts as a feature, and the core may then import
 * only its types and state. So a new core folder has to be added here.
 */
const core = [
  connected,
  folders('alert', 'analytics', 'api', 'app', 'chain', 'firebase', 'i18n', 'navigator'),
  folders('networkInfo', 'pincode', 'sentry', 'statsig', 'store', 'web3'),
]
/**
 * The lookahead keeps the connected components out: src/components/Button.tsx is kit,
 * src/components/connected/Price.tsx is core.
 */
const kit = [folders('components(?!/connected)', 'icons', 'images')]
/**
 * The first pattern takes the files that lie directly in src: src/config.ts matches, src/start.ts
 * and src/home/config.ts don't.
 */
const ground = ['^src/(?!start\\.)[^/]+$', folders('platform', 'storage', 'styles', 'utils')]
// Every other folder of src is a feature.

// What a file is to its folder.
const role = (...names) => `^src/.*/(${names.join('|')})\\.ts$`
/**
 * The role is read from the file's name, inside a folder of src: src/send/types.ts matches,
 * src/types.ts doesn't.
 */
const types = role('types', 'consts', 'routes', 'events')
const state = role('actions', 'slice', 'selectors', 'traits')
/**
 * Takes saga.ts and sendSaga.ts, but not sagas.ts.
 */
const sagas = role('\\w*[sS]aga')
/**
 * Any other .tsx file counts as a screen, a small component too, so no saga or state file may
 * import it.
 */
const screens = '^src/(?!platform/|i18n/Trans).*\\.tsx$'

/**
 * The names are beginnings: "clevertap-" covers clevertap-react-native, and the lookahead spares
 * expo-image and whatever begins like it. The brackets added below hold all alternatives under
 * node_modules.
 */
const vendors = [
  '@auth0|@coinbase|@crowdin|@preeternal|@react-native-(async-storage|community|firebase)|@reown',
  '@segment|@sentry|@statsig|@toruslabs|@walletconnect|clevertap-|persona/',
  'expo-(?!image|linear-gradient)',
  'react-native-(adjust|auth0|device-info|keychain|launch-arguments|otp-verify|persona|quick-|webview)',
].map((names) => `^node_modules/(${names})`)

const rule = (name, comment, from, to) => ({ name, comment, severity: 'error', from, to })
/**
 * Spares imports of types alone. Only the kit's rule spreads it; the others count such imports
 * too, because tsPreCompilationDeps keeps them in the graph.
 */
const values = { dependencyTypesNot: ['type-only'] }

module.exports = {
  forbidden: [
    rule('no-circle', 'No file stands in a circle, not even by its types.', {}, { circular: true }),
    rule(
      'root-is-on-top',
      "Nobody imports the root, but for the state's type.",
      { path: '^src/', pathNot: [...root, '^src/store/StoreState\\.ts$'] },
      { path: root }
    ),
    rule(
      'core-knows-only-state',
      "Outside its screens and workflows the core knows only the features' state and types.",
      { path: core, pathNot: [screens, sagas, role('screens')] },
      { path: '^src/', pathNot: [...root, ...core, ...kit, ...ground, types, state] }
    ),
    rule(
      'kit-knows-only-ground',
      'A component that reads the state belongs in components/connected.',
      { path: kit },
      { path: '^src/', pathNot: [...kit, ...ground], ...values }
    ),
    rule(
      'ground-knows-only-ground',
      'What it needs of the app, it is handed.',
      { path: ground },
      { path: '^src/', pathNot: ground }
    ),
    rule(
      'vendors-in-platform',
      "A phone's or a vendor's SDK is imported by src/platform alone.",
      { path: '^src/', pathNot: folders('platform') },
      { path: vendors }
    ),
    rule(
      'types-below-state',
      'Records, names and constants stand below all that uses them.',
      { path: types },
      { path: [state, sagas, screens] }
    ),
    rule(
      'state-below-sagas-and-screens',
      'State holds facts. Workflows change it and screens draw it, and it knows neither.',
      { path: state },
      { path: [sagas, screens] }
    ),
    rule(
      'sagas-import-no-screen',
      'Workflows load at the start, screens when they are first shown. Open one by its name (navigator/Screens.ts).',
      { path: sagas },
      { path: screens }
    ),
    rule(
      'screens-import-no-saga',
      'A screen dispatches an action and draws the state. What it needs of a saga belongs in a file of its own.',
      { path: screens, pathNot: root },
      { path: sagas }
    ),
    rule(
      'tools-stay-out-of-the-app',
      'Tests may use them, the app may not.',
      { path: '^src/' },
      { path: '^(e2e|scripts|services|styleguide|testing)/' }
    ),
  ],
  options: {
    exclude: ['\\.test\\.tsx?$', '^src/images/source/'],
    doNotFollow: 'node_modules',
    tsPreCompilationDeps: true,
    tsConfig: { fileName: 'tsconfig.json' },
    enhancedResolveOptions: {
      extensions: ['.ts', '.tsx', '.js', '.json'],
      exportsFields: ['exports'],
      conditionNames: ['import', 'require', 'default'],
    },
  },
}
