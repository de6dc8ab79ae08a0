import { useRef, useState } from 'react'
import {
  Platform,
  ScrollView,
  type ScrollViewProps,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import ActionsCarousel from 'src/home/ActionsCarousel'
import { Colors } from 'src/styles/colors'

const first = [0]

/** A list's scroll view, under quick actions that leave as it goes down and return as it goes up. */
export default function ScrollUnderActions({ children, ...props }: ScrollViewProps) {
  if (Platform.OS === 'web') return <InBrowser {...props}>{children}</InBrowser>
  return (
    <ScrollView {...props} stickyHeaderIndices={first} stickyHeaderHiddenOnScroll>
      <View style={styles.actions}>
        <ActionsCarousel />
      </View>
      {children}
    </ScrollView>
  )
}

/** The browser's scroll view has no sticky header that hides. */
function InBrowser({ children, onScroll, ...props }: ScrollViewProps) {
  const [isGoingDown, setIsGoingDown] = useState(true)
  const lastOffset = useRef(0)

  const handleScroll: ScrollViewProps['onScroll'] = (event) => {
    const offset = event.nativeEvent.contentOffset.y
    if (offset !== lastOffset.current) setIsGoingDown(offset > lastOffset.current)
    lastOffset.current = offset
    onScroll?.(event)
  }

  return (
    <ScrollView {...props} stickyHeaderIndices={undefined} onScroll={handleScroll}>
      <View style={[styles.actions, styles.sticky, isGoingDown && styles.outOfSight]}>
        <ActionsCarousel />
      </View>
      {children}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  actions: { backgroundColor: Colors.white },
  sticky: { position: 'sticky', top: 0, zIndex: 1, transition: 'top 200ms' } as object as ViewStyle,
  outOfSight: { top: -160 },
})
