import { type ReactNode, useEffect, useState } from 'react'
import { Keyboard, Platform, type StyleProp, View, type ViewStyle } from 'react-native'

interface Props {
  /** How far below the window's top the screen begins, in points. */
  screenTop: number
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/**
 * Ends where Android's keyboard begins. The toolkit's own view for this doesn't hear of a keyboard that the
 * screen before has left open. On iPhones the scroll views make room by themselves.
 */
export default function AboveKeyboard({ screenTop, style, children }: Props) {
  const [keyboardTop, setKeyboardTop] = useState<number>()
  const [end, setEnd] = useState(0)
  useEffect(() => {
    if (Platform.OS !== 'android') return
    const measure = () => setKeyboardTop(Keyboard.metrics()?.screenY)
    measure()
    const listeners = (['keyboardDidShow', 'keyboardDidHide'] as const).map((event) =>
      Keyboard.addListener(event, measure)
    )
    return () => {
      for (const listener of listeners) listener.remove()
    }
  }, [])
  const covered = keyboardTop === undefined ? 0 : Math.max(0, screenTop + end - keyboardTop)
  return (
    <View
      style={[style, { paddingBottom: covered }]}
      onLayout={({ nativeEvent: { layout } }) => setEnd(layout.y + layout.height)}
    >
      {children}
    </View>
  )
}
