import { Fragment, type PropsWithChildren, type ReactNode, useLayoutEffect, useRef } from 'react'
// biome-ignore lint/style/noRestrictedImports: it alone knows which field has the focus
import { Keyboard, Platform, StyleSheet, TextInput, View } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'
import { CoveredContext } from 'src/components/CoveredContext'

interface Props {
  /** What covers the children; nothing while they may be used. */
  cover: ReactNode
  /** Stays visible and usable above the cover. */
  above: ReactNode
}

/**
 * Keeps the keyboard away until the returned function is called, which gives it back to the field that wanted
 * it: also to one that a link has opened under the cover.
 */
function holdBackKeyboard() {
  let field: ReturnType<typeof TextInput.State.currentlyFocusedInput> | undefined
  const hide = () => {
    field = TextInput.State.currentlyFocusedInput() ?? field
    Keyboard.dismiss()
  }
  hide()
  const listeners = (['keyboardWillShow', 'keyboardDidShow'] as const).map((event) =>
    Keyboard.addListener(event, hide)
  )
  return () => {
    for (const listener of listeners) listener.remove()
    field?.focus()
  }
}

/** The same for a browser, where the Tab key would lead under the cover, too. */
function holdBackFocus(content: HTMLElement) {
  const focused = document.activeElement as HTMLElement | null
  content.inert = true
  return () => {
    content.inert = false
    focused?.focus({ preventScroll: true })
  }
}

/** What may be covered. It stands before the cover, so its effects see who has the focus before the cover takes that. */
function Covered({ isCovered, children }: PropsWithChildren<{ isCovered: boolean }>) {
  const content = useRef<View>(null)
  useLayoutEffect(() => {
    if (!isCovered) return
    return Platform.OS === 'web' ? holdBackFocus(content.current as never) : holdBackKeyboard()
  }, [isCovered])
  return (
    <View
      ref={content}
      style={styles.fill}
      accessibilityElementsHidden={isCovered}
      importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
    >
      <CoveredContext value={isCovered}>{children}</CoveredContext>
    </View>
  )
}

/** Covers the app so that nothing under it can be seen, touched, typed into or read out. */
export default function Cover({ cover, above, children }: PropsWithChildren<Props>) {
  const isCovered = !!cover
  // On iOS modal screens lie over the app's own window content.
  const Layer = isCovered && Platform.OS === 'ios' ? FullWindowOverlay : Fragment
  return (
    <View style={styles.fill}>
      <Covered isCovered={isCovered}>{children}</Covered>
      <Layer>
        {isCovered && <View style={StyleSheet.absoluteFill}>{cover}</View>}
        {above}
      </Layer>
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
