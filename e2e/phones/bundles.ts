export const platforms = ['android', 'ios'] as const
export type Platform = (typeof platforms)[number]

/** What a release build would put into the app: the script, and the assets in the phone's own layout. */
export function bundleOf(platform: Platform) {
  const folder = `node_modules/.cache/phones/${platform}`
  return { folder, script: `${folder}/main.jsbundle` }
}

/** Node's arguments to bundle into a folder as a release build does, short of compiling the script. */
export const bundleCommand = (platform: Platform, folder: string) => [
  'node_modules/expo/bin/cli',
  'export:embed',
  ...['--platform', platform, '--entry-file', 'index.ts', '--dev', 'false', '--minify', 'false'],
  ...['--bundle-output', `${folder}/main.jsbundle`, '--assets-dest', folder],
]
