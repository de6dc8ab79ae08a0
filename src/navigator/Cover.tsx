import { Fragment, type PropsWithChildren, type ReactNode, useEffect, useRef } from 'react'
import { Keyboard, Platform, StyleSheet, View } from 'react-native'
import { FullWindowOverlay } from 'react-native-screens'
import { CoveredContext } from 'src/components/CoveredContext'

interface Props {
  /** What covers the children; nothing while they may be used. */
  cover: ReactNode
  /** Stays visible and usable above the cover. */
  above: ReactNode
}

/** Covers the app so that nothing under it can be seen, touched, typed into or read out. */
export default function Cover({ cover, above, children }: PropsWithChildren<Props>) {
  const isCovered = !!cover
  const content = useRef<View>(null)

  useEffect(() => {
    if (isCovered) Keyboard.dismiss()
    if (Platform.OS === 'web') {
      // Keeps the keyboard's tab key out, too.
      ;(content.current as unknown as HTMLElement).inert = isCovered
    }
  }, [isCovered])

  // On iOS modal screens lie over the app's own window content.
  const Layer = isCovered && Platform.OS === 'ios' ? FullWindowOverlay : Fragment
  return (
    <View style={styles.fill}>
      <View
        ref={content}
        style={styles.fill}
        accessibilityElementsHidden={isCovered}
        importantForAccessibility={isCovered ? 'no-hide-descendants' : 'auto'}
      >
        <CoveredContext value={isCovered}>{children}</CoveredContext>
      </View>
      <Layer>
        {isCovered && <View style={StyleSheet.absoluteFill}>{cover}</View>}
        {above}
      </Layer>
    </View>
  )
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
