import type { ConfigPlugin } from 'expo/config-plugins'

export const withReleases: ConfigPlugin<{ holdsMoney: boolean }>
