import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native'
import BottomSheetBase, { type BottomSheetBaseProps } from 'src/components/BottomSheetBase'
import BottomSheetScrollView from 'src/components/BottomSheetScrollView'
import Colors from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props
  extends Pick<
    BottomSheetBaseProps,
    'forwardedRef' | 'children' | 'onOpen' | 'onClose' | 'snapPoints'
  > {
  title?: string | null
  titleStyle?: StyleProp<TextStyle>
  description?: string | null
  /** Keeps the title in place while the content scrolls. */
  stickyTitle?: boolean
  stickyHeaderComponent?: ReactNode
  testId?: string
}

/** The app's standard sheet: a title, an explanation and the content, which scrolls when it must. */
export default function BottomSheet({
  title,
  titleStyle = typeScale.titleSmall,
  description,
  stickyTitle = false,
  stickyHeaderComponent,
  testId,
  children,
  ...baseProps
}: Props) {
  const hasStickyHeader = stickyTitle || !!stickyHeaderComponent
  const titleText = !!title && (
    <Text accessibilityRole="header" style={[styles.title, titleStyle]}>
      {title}
    </Text>
  )
  return (
    <BottomSheetBase {...baseProps}>
      {hasStickyHeader && (
        <View style={styles.stickyHeader}>
          {stickyTitle && titleText}
          {stickyHeaderComponent}
        </View>
      )}
      <BottomSheetScrollView
        containerStyle={hasStickyHeader && styles.belowStickyHeader}
        testId={testId}
      >
        {!stickyTitle && titleText && <View style={styles.titleRow}>{titleText}</View>}
        {!!description && <Text style={styles.description}>{description}</Text>}
        {children}
      </BottomSheetScrollView>
    </BottomSheetBase>
  )
}

const styles = StyleSheet.create({
  stickyHeader: { padding: Spacing.Thick24, paddingBottom: Spacing.Small12 },
  belowStickyHeader: { paddingTop: 0 },
  title: { color: Colors.black },
  titleRow: { marginBottom: Spacing.Small12 },
  description: { ...typeScale.bodySmall, color: Colors.black, marginBottom: Spacing.Smallest8 },
})
