import { BottomSheetScrollView as SheetScrollView } from '@gorhom/bottom-sheet'
import { type ComponentRef, type ReactNode, type Ref, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Spacing } from 'src/styles/styles'

interface Props {
  forwardedRef?: Ref<ComponentRef<typeof SheetScrollView>>
  containerStyle?: StyleProp<ViewStyle>
  testId?: string
  children?: ReactNode
}

/** The content of a sheet. It scrolls only when the sheet is too low for it. */
export default function BottomSheetScrollView({
  forwardedRef,
  containerStyle,
  testId,
  children,
}: Props) {
  const { bottom } = useSafeAreaInsets()
  const [viewHeight, setViewHeight] = useState(0)
  const [contentHeight, setContentHeight] = useState(0)
  return (
    <SheetScrollView
      ref={forwardedRef}
      scrollEnabled={contentHeight > viewHeight}
      onLayout={({ nativeEvent }) => setViewHeight(nativeEvent.layout.height)}
      keyboardShouldPersistTaps="always"
      testID={testId}
    >
      <View
        style={[
          styles.content,
          { paddingBottom: Math.max(bottom, Spacing.Thick24) },
          containerStyle,
        ]}
        onLayout={({ nativeEvent }) => setContentHeight(nativeEvent.layout.height)}
      >
        {children}
      </View>
    </SheetScrollView>
  )
}

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24 },
})
