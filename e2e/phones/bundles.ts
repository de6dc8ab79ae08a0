export const platforms = ['android', 'ios'] as const
export type Platform = (typeof platforms)[number]

/** What a release build would put into the app: the script, and the assets in the phone's own layout. */
export function bundleOf(platform: Platform) {
  const folder = `node_modules/.cache/phones/${platform}`
  return { folder, script: `${folder}/main.jsbundle` }
}
