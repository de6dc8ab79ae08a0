import { useHeaderHeight } from '@react-navigation/elements'
import { type ReactNode, useRef, useState } from 'react'
import {
  FlatList,
  type LayoutChangeEvent,
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  // biome-ignore lint/style/noRestrictedImports: it alone knows which field has the focus
  TextInput,
  View,
  type ViewStyle,
} from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { useTellFooterHeight } from 'src/components/footerHeight'
import { InSightContext } from 'src/components/InSightContext'
import { useKeyboardHeight } from 'src/components/useKeyboardHeight'
import { Colors } from 'src/styles/colors'
import { readable, Spacing } from 'src/styles/styles'

interface Props {
  children?: ReactNode
  /**
   * What leads on. At the bottom of the screen while there is room, behind the content when there isn't; while
   * one types it stays above the keyboard.
   */
  footer?: ReactNode
  /** The footer stays in sight, and the content scrolls above it. */
  pinsFooter?: boolean
  /** Above the footer, but out of sight while one types. A message may lie over it. */
  note?: ReactNode
  /** The same, below the footer. */
  help?: ReactNode
  /** The navigator's header lies over the screen, as in the onboarding. */
  isUnderHeader?: boolean
  /** What matters is at the end: when the content outgrows the screen, that part stays in sight. */
  staysAtEnd?: boolean
  /** The content ends in a list that may be long. It draws only the rows in sight. */
  hasList?: boolean
  refreshControl?: ScrollViewProps['refreshControl']
  style?: StyleProp<ViewStyle>
  contentStyle?: StyleProp<ViewStyle>
  footerStyle?: StyleProp<ViewStyle>
  testID?: string
}

/**
 * What most screens have in common: they keep clear of the device's edges and of the keyboard, scroll
 * when large letters need more room than there is, and stay readable in a wide window.
 */
export default function ScreenLayout({
  children,
  footer,
  pinsFooter = false,
  note,
  help,
  isUnderHeader = false,
  staysAtEnd = false,
  hasList = false,
  refreshControl,
  style,
  contentStyle,
  footerStyle,
  testID,
}: Props) {
  const headerHeight = useHeaderHeight()
  const keyboardHeight = useKeyboardHeight()
  const scrollView = useRef<ScrollView>(null)
  const top = useRef<View>(null)
  const showEnd = () => scrollView.current?.scrollToEnd({ animated: false })
  const room = useRef(0)
  const scrolledBy = useRef(0)
  const bringInSight = (view?: View | null) => {
    if (!keyboardHeight || !top.current) return
    const target = view ?? TextInput.State.currentlyFocusedInput()
    target?.measureLayout(top.current, (_x, y, _width, height) => {
      const ends = [y, y + height + MARGIN - room.current]
      const offset = Math.max(Math.min(...ends), Math.min(Math.max(...ends), scrolledBy.current))
      if (offset !== scrolledBy.current) scrollView.current?.scrollTo({ y: Math.max(0, offset) })
    })
  }
  const isPinned = pinsFooter || keyboardHeight > 0
  const [footerHeight, setFooterHeight] = useState(0)
  const footerTop = useRef(0)
  const [isScrolledToFooter, setIsScrolledToFooter] = useState(false)
  const lookForFooter = () =>
    setIsScrolledToFooter(scrolledBy.current + room.current > footerTop.current)
  useTellFooterHeight(footer && (isPinned || isScrolledToFooter) ? footerHeight : 0)
  const measureFooter = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    setFooterHeight(layout.height)
    footerTop.current = layout.y
    lookForFooter()
  }
  const handleLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    room.current = nativeEvent.layout.height
    lookForFooter()
    bringInSight()
  }
  const scrolled = (
    <>
      <View ref={top} style={[styles.content, contentStyle]}>
        <InSightContext value={bringInSight}>{children}</InSightContext>
      </View>
      {!!note && <View style={[styles.footer, footerStyle, styles.note]}>{note}</View>}
      {(!!help || (!!footer && !isPinned)) && (
        <View
          style={[styles.footer, footerStyle, !!note && styles.belowNote]}
          onLayout={isPinned ? undefined : measureFooter}
        >
          {!isPinned && footer}
          {help}
        </View>
      )}
    </>
  )
  const scrolling: ScrollViewProps = {
    refreshControl,
    keyboardShouldPersistTaps: 'handled',
    contentContainerStyle: styles.scrolled,
    testID,
  }
  return (
    <SafeAreaView
      // The navigator's header has left room for the device's top edge.
      edges={headerHeight ? ['left', 'right', 'bottom'] : ['top', 'left', 'right', 'bottom']}
      style={[styles.screen, isUnderHeader && { paddingTop: headerHeight }, style]}
    >
      <View style={[styles.rest, { paddingBottom: keyboardHeight }]}>
        {hasList ? (
          // A list inside hears of the scrolling only from another list.
          <FlatList {...scrolling} data={[scrolled]} renderItem={({ item }) => item} />
        ) : (
          <ScrollView
            {...scrolling}
            ref={scrollView}
            onLayout={handleLayout}
            onScroll={({ nativeEvent }) => {
              scrolledBy.current = nativeEvent.contentOffset.y
              lookForFooter()
            }}
            scrollEventThrottle={16}
            onContentSizeChange={staysAtEnd ? showEnd : undefined}
          >
            {scrolled}
          </ScrollView>
        )}
        {isPinned && !!footer && (
          <View
            style={[readable, styles.footer, footerStyle, !!keyboardHeight && styles.low]}
            onLayout={measureFooter}
          >
            {footer}
          </View>
        )}
      </View>
    </SafeAreaView>
  )
}

/** Below what was brought in sight. */
const MARGIN = Spacing.Smallest8

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.white },
  rest: { flex: 1 },
  scrolled: { ...readable, flexGrow: 1 },
  content: { flexGrow: 1 },
  footer: {
    paddingHorizontal: Spacing.Thick24,
    paddingTop: Spacing.Thick24,
    paddingBottom: Spacing.Thick24,
    gap: Spacing.Small12,
  },
  note: { paddingBottom: 0 },
  belowNote: { paddingTop: Spacing.Small12 },
  low: { paddingTop: Spacing.Smallest8, paddingBottom: Spacing.Smallest8 },
})
