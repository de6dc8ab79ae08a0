import { type DependencyList, useEffect } from 'react'
import { BackHandler } from 'react-native'

/** While the screen is shown, `handler` gets Android's back presses; true means it dealt with one. */
export function useBackHandler(handler: () => boolean, dependencies: DependencyList = []): void {
  useEffect(() => {
    const subscription = BackHandler.addEventListener('hardwareBackPress', handler)
    return () => subscription.remove()
  }, dependencies)
}
