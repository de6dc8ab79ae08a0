import { useHeaderHeight } from '@react-navigation/elements'
import { type ReactNode, useRef } from 'react'
import {
  FlatList,
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import AboveKeyboard from 'src/components/AboveKeyboard'
import { Colors } from 'src/styles/colors'
import { readable, Spacing } from 'src/styles/styles'

interface Props {
  children?: ReactNode
  /** At the bottom of the screen while there is room, behind the content when there isn't. */
  footer?: ReactNode
  /** The footer stays in sight, and the content scrolls above it. */
  pinsFooter?: boolean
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
  const scrollView = useRef<ScrollView>(null)
  const showEnd = () => scrollView.current?.scrollToEnd({ animated: false })
  const bottom = !!footer && <View style={[styles.footer, footerStyle]}>{footer}</View>
  const scrolled = (
    <>
      <View style={[styles.content, contentStyle]}>{children}</View>
      {!pinsFooter && bottom}
    </>
  )
  const scrolling: ScrollViewProps = {
    refreshControl,
    automaticallyAdjustKeyboardInsets: true,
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
      <AboveKeyboard style={styles.rest} screenTop={isUnderHeader ? 0 : headerHeight}>
        {hasList ? (
          // A list inside hears of the scrolling only from another list.
          <FlatList {...scrolling} data={[scrolled]} renderItem={({ item }) => item} />
        ) : (
          <ScrollView
            {...scrolling}
            ref={scrollView}
            onContentSizeChange={staysAtEnd ? showEnd : undefined}
          >
            {scrolled}
          </ScrollView>
        )}
        {pinsFooter && <View style={readable}>{bottom}</View>}
      </AboveKeyboard>
    </SafeAreaView>
  )
}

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
})
