import type { ComponentProps, RefObject } from 'react'
import { type FlatList, StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import PoolCard from 'src/earn/home/PoolCard'
import Trans from 'src/i18n/Trans'
import type { EarnPosition } from 'src/positions/types'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'

interface Props {
  forwardedRef: RefObject<FlatList<EarnPosition> | null>
  handleScroll: ComponentProps<typeof Animated.FlatList>['onScroll']
  /** The header lies over the top of the list; 0 until it has been measured. */
  listHeaderHeight: number
  paddingBottom: number
  displayPools: EarnPosition[]
  onPressLearnMore: () => void
}

export default function PoolList({
  forwardedRef,
  handleScroll,
  listHeaderHeight,
  paddingBottom,
  displayPools,
  onPressLearnMore,
}: Props) {
  return (
    <Animated.FlatList
      ref={forwardedRef}
      data={displayPools}
      renderItem={({ item }) => <PoolCard pool={item} />}
      keyExtractor={({ positionId }) => positionId}
      onScroll={handleScroll}
      scrollEventThrottle={16}
      contentContainerStyle={[
        styles.content,
        { paddingBottom: Math.max(paddingBottom, Spacing.Regular16) },
      ]}
      scrollIndicatorInsets={{ top: listHeaderHeight }}
      style={{ opacity: listHeaderHeight ? 1 : 0 }}
      ListHeaderComponent={<View style={{ height: listHeaderHeight }} />}
      ListFooterComponent={
        // The whole line can be pressed: its two underlined words would be too small for a finger.
        <Touchable onPress={onPressLearnMore} style={styles.footer}>
          <Text style={styles.learnMore}>
            <Trans i18nKey="earnFlow.home.learnMore">
              <Text style={styles.link} />
            </Trans>
          </Text>
        </Touchable>
      }
      initialNumToRender={6}
      testID="PoolList"
    />
  )
}

const styles = StyleSheet.create({
  content: { ...readable, paddingHorizontal: Spacing.Regular16, paddingTop: Spacing.Smallest8 },
  footer: { minHeight: 44, justifyContent: 'center', alignSelf: 'center' },
  learnMore: { ...typeScale.bodySmall, textAlign: 'center' },
  link: { ...typeScale.labelSemiBoldSmall, textDecorationLine: 'underline' },
})
