import { useEffect, useEffectEvent } from 'react'
import { Platform } from 'react-native'
import { backButton } from 'src/platform/backButton'

/** All that lies over the screen, the newest last. */
const layers: object[] = []

/** While something lies over the screen, Android's back button closes it, and in browsers the Escape key. */
export function useCloseOnBack(isOpen: boolean, onClose: (() => void) | undefined) {
  const isClosable = isOpen && !!onClose
  const close = useEffectEvent(() => onClose?.())
  useEffect(() => {
    if (!isClosable) return
    const layer = {}
    layers.push(layer)
    const subscription = backButton.addHandler(() => {
      close()
      return true
    })
    // On the window: a modal, which is above all layers, keeps the key to itself.
    const closeOnEscape = ({ key }: KeyboardEvent) => {
      if (key === 'Escape' && layer === layers.at(-1)) close()
    }
    if (Platform.OS === 'web') window.addEventListener('keydown', closeOnEscape)
    return () => {
      layers.splice(layers.indexOf(layer), 1)
      subscription.remove()
      if (Platform.OS === 'web') window.removeEventListener('keydown', closeOnEscape)
    }
  }, [isClosable])
}
