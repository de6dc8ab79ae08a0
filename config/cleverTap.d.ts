/*
 * Types the CleverTap plugin, which without an accountId returns the configuration unchanged.
 */
import type { ConfigPlugin } from 'expo/config-plugins'

export const withCleverTap: ConfigPlugin<{ accountId?: string; token?: string }>
