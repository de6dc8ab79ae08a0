import { type ReactNode, useState } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import BottomSheetBase, { type BottomSheetBaseProps } from 'src/components/BottomSheetBase'
import BottomSheetScrollView from 'src/components/BottomSheetScrollView'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props
  extends Pick<
    BottomSheetBaseProps,
    'forwardedRef' | 'children' | 'onOpen' | 'onClose' | 'snapPoints' | 'accessibilityLabel'
  > {
  title?: string | null
  titleStyle?: StyleProp<TextStyle>
  description?: string | null
  /** Keeps the title in place while the content scrolls. */
  stickyTitle?: boolean
  stickyHeaderComponent?: ReactNode
  /** Stays in sight while the content scrolls. */
  footer?: ReactNode
  testId?: string
}

/** The app's standard sheet: a title, an explanation and the content, which scrolls when it must. */
export default function BottomSheet({
  title,
  titleStyle = typeScale.titleSmall,
  description,
  stickyTitle = false,
  stickyHeaderComponent,
  footer,
  testId,
  children,
  ...baseProps
}: Props) {
  const hasStickyHeader = stickyTitle || !!stickyHeaderComponent
  const [stickyHeight, setStickyHeight] = useState(0)
  const [footerHeight, setFooterHeight] = useState(0)
  const { bottom } = useSafeAreaInsets()
  const titleText = !!title && (
    <Text accessibilityRole="header" style={[styles.title, titleStyle]}>
      {title}
    </Text>
  )
  return (
    <BottomSheetBase accessibilityLabel={title ?? undefined} {...baseProps}>
      {hasStickyHeader && (
        <View
          style={styles.stickyHeader}
          onLayout={({ nativeEvent }) => setStickyHeight(nativeEvent.layout.height)}
        >
          {stickyTitle && titleText}
          {stickyHeaderComponent}
        </View>
      )}
      <BottomSheetScrollView
        containerStyle={[
          hasStickyHeader && { paddingTop: stickyHeight },
          !!footer && { paddingBottom: footerHeight },
        ]}
        testId={testId}
      >
        {!stickyTitle && titleText && <View style={styles.titleRow}>{titleText}</View>}
        {!!description && (
          // With its buttons in the footer, the keyboard has no other way to scroll the sheet.
          <View tabIndex={footer ? 0 : undefined}>
            <Text style={styles.description}>{description}</Text>
          </View>
        )}
        {children}
      </BottomSheetScrollView>
      {!!footer && (
        <View
          style={[
            styles.footer,
            { marginTop: -footerHeight, paddingBottom: Math.max(bottom, Spacing.Thick24) },
          ]}
          onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}
        >
          {footer}
        </View>
      )}
    </BottomSheetBase>
  )
}

const styles = StyleSheet.create({
  // Over the content, which leaves room for it: a sheet is as high as its content alone.
  stickyHeader: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    padding: Spacing.Thick24,
    paddingBottom: Spacing.Small12,
    backgroundColor: Colors.white,
  },
  // Lies over the content, too.
  footer: {
    paddingHorizontal: Spacing.Thick24,
    paddingTop: Spacing.Regular16,
    backgroundColor: Colors.white,
  },
  title: { color: Colors.black },
  titleRow: { marginBottom: Spacing.Small12 },
  description: { ...typeScale.bodySmall, marginBottom: Spacing.Smallest8 },
})
