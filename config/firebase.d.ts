/*
 * Types the Firebase plugin, which takes all settings, and its pods' names.
 */
import type { ConfigPlugin } from 'expo/config-plugins'

export const withFirebase: ConfigPlugin<Record<string, string>>
export const firebasePods: string[]
