import type { ConfigPlugin } from 'expo/config-plugins'

export const withStartIntent: ConfigPlugin
