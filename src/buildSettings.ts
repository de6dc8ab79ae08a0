declare global {
  /** In the browser the page may carry settings of its own, so that one build serves several set-ups. */
  var zentavoSettings: Record<string, string> | undefined
}

const settings: Record<string, string> = {
  ...JSON.parse(process.env.EXPO_PUBLIC_SETTINGS ?? '{}'),
  ...globalThis.zentavoSettings,
}

/** A setting of this build, or nothing when it is missing or empty. The settings stand in config/. */
export function buildSetting(name: string): string | undefined {
  return settings[name] || undefined
}

/** The same, but tells an empty setting from a missing one. */
export function rawBuildSetting(name: string): string | undefined {
  return settings[name]
}
