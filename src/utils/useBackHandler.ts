import { type DependencyList, useEffect } from 'react'
import { backButton } from 'src/platform/backButton'

/** While the screen is shown, `handler` gets Android's back presses; true means it dealt with one. */
export function useBackHandler(handler: () => boolean, dependencies: DependencyList = []): void {
  useEffect(() => {
    const subscription = backButton.addHandler(handler)
    return () => subscription.remove()
    // biome-ignore lint/correctness/useExhaustiveDependencies: the caller says when its handler becomes the newest, which is asked first
  }, dependencies)
}
