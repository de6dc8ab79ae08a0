import { useEffect, useState } from 'react'
import { Keyboard, type KeyboardEvent, Platform } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

/**
 * What the open keyboard covers of a screen that ends above the phone's own bar, 0 without one. Browsers make
 * room by themselves. The toolkit's view for this doesn't hear of a keyboard that the screen before has left
 * open, and doesn't find an iPhone's modal screens.
 */
export function useKeyboardHeight() {
  const { bottom } = useSafeAreaInsets()
  const [height, setHeight] = useState(0)
  useEffect(() => {
    if (Platform.OS === 'web') return
    // Only iPhones count their own bar in.
    const bar = Platform.OS === 'ios' ? bottom : 0
    const cover = (keyboard = 0) => setHeight(Math.max(0, keyboard - bar))
    const measure = () => cover(Keyboard.metrics()?.height)
    /** Only iPhones tell of it ahead. */
    const follow = (event: KeyboardEvent, keyboard: number) => {
      Keyboard.scheduleLayoutAnimation(event)
      cover(keyboard)
    }
    measure()
    const listeners = [
      Keyboard.addListener('keyboardWillShow', (event) =>
        follow(event, event.endCoordinates.height)
      ),
      Keyboard.addListener('keyboardWillHide', (event) => follow(event, 0)),
      // A screen may open while the keyboard is still on its way.
      Keyboard.addListener('keyboardDidShow', measure),
      Keyboard.addListener('keyboardDidHide', measure),
    ]
    return () => {
      for (const listener of listeners) listener.remove()
    }
  }, [bottom])
  return height
}
