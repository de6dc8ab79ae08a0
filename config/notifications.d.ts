import type { ConfigPlugin } from 'expo/config-plugins'

export const withNotifications: ConfigPlugin
