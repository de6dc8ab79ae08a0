import type { ComponentType } from 'react'
import { AppRegistry } from 'react-native'

/** Registers the root component, which is loaded when the host first asks for it. */
export function registerApp(name: string, loadRoot: () => ComponentType): void {
  AppRegistry.registerComponent(name, loadRoot)
}

/** Tells the host in which language the app shows its texts. Phones ask nobody. */
export const tellLanguage = (_language: string): void => {}
