import type { ConfigPlugin } from 'expo/config-plugins'

export const withPageHosts: ConfigPlugin
