/*
 * Draws filter chips in a sideways scrolling row, or wrapped over several lines when scrolling is
 * off. The chips arrive with isSelected already worked out; a press hands the chip to
 * onSelectChip, and the owner answers with new chips. No filterFn is called here. A network chip,
 * told apart by isNetworkChip, also gets an arrow. Layout events of the row and its chips go to
 * useCuttingGap, whose gap replaces the fixed one while the row scrolls.
 */
import type { ComponentRef, Ref } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { ScrollView } from 'react-native-gesture-handler'
import { SHOWS_SIDEWAYS_BAR } from 'src/components/sidewaysBar'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { useCuttingGap } from 'src/components/useCuttingGap'
import DownArrowIcon from 'src/icons/DownArrowIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { NetworkId } from 'src/web3/networks'

interface BaseFilterChip {
  /** Unique in its row. */
  id: string
  name: string
  isSelected: boolean
}

/** A list shows the items that pass the filters of all selected chips. */
export interface FilterChip<T> extends BaseFilterChip {
  filterFn: (item: T) => boolean
}

/** Counts as selected only while some of the networks are left out. */
export interface NetworkFilterChip<T> extends BaseFilterChip {
  /**
   * The second argument is optional, so an implementation must cope with getting the item alone.
   */
  filterFn: (item: T, selectedNetworkIds?: NetworkId[]) => boolean
  allNetworkIds: NetworkId[]
  selectedNetworkIds: NetworkId[]
}

/**
 * Goes by the presence of the key, not by its value: a plain chip that carried allNetworkIds, even
 * as undefined, would count as a network chip.
 */
export function isNetworkChip<T>(
  chip: FilterChip<T> | NetworkFilterChip<T>
): chip is NetworkFilterChip<T> {
  return 'allNetworkIds' in chip
}

interface Props<T> {
  chips: (FilterChip<T> | NetworkFilterChip<T>)[]
  onSelectChip: (chip: FilterChip<T> | NetworkFilterChip<T>) => void
  style?: StyleProp<ViewStyle>
  contentContainerStyle?: StyleProp<ViewStyle>
  forwardedRef?: Ref<ComponentRef<typeof ScrollView>>
  /** Off, the chips wrap onto further lines. */
  scrollEnabled?: boolean
}

export default function FilterChipsCarousel<T>({
  chips,
  onSelectChip,
  style,
  contentContainerStyle,
  forwardedRef,
  scrollEnabled = true,
}: Props<T>) {
  // Gap and padding are read from the content style, so that a change there reaches the measuring
  // as well. A padding set through contentContainerStyle doesn't.
  const { gap, measureRow, measureItem } = useCuttingGap(
    styles.content.gap,
    styles.content.paddingHorizontal
  )
  return (
    <ScrollView
      ref={forwardedRef}
      horizontal
      scrollEnabled={scrollEnabled}
      showsHorizontalScrollIndicator={SHOWS_SIDEWAYS_BAR}
      onLayout={measureRow}
      style={[styles.scroll, style]}
      contentContainerStyle={[
        styles.content,
        scrollEnabled ? { gap } : styles.wrapping,
        contentContainerStyle,
      ]}
      testID="FilterChipsCarousel"
    >
      {chips.map((chip, index) => {
        // Shared by text and arrow, so that both turn white when the chip's background turns
        // black.
        const color = chip.isSelected ? Colors.white : Colors.gray4
        // The key follows the chip's id, but measuring goes by its place in the row.
        return (
          <Touchable
            key={chip.id}
            onPress={() => onSelectChip(chip)}
            hitSlop={hitSlop}
            borderRadius={styles.chip.borderRadius}
            accessibilityState={{ selected: chip.isSelected }}
          >
            <View
              onLayout={measureItem(index)}
              style={[styles.chip, chip.isSelected && styles.selected]}
            >
              <Text style={[typeScale.labelXSmall, { color }]}>{chip.name}</Text>
              {isNetworkChip(chip) && (
                <DownArrowIcon color={color} strokeWidth={2} height={16} style={styles.arrow} />
              )}
            </View>
          </Touchable>
        )
      })}
    </ScrollView>
  )
}

/** From a chip's height to the 44 points that a finger needs. */
const REACH = 5
/**
 * A chip of 34 points gets 34 + 5 + 5 = 44. The content's vertical padding is the same REACH,
 * which keeps these strips inside the scroll view, and the scroll view's negative margin takes the
 * added height back.
 */
const hitSlop = { top: REACH, bottom: REACH }

/**
 * The side padding of content equals the negative margin of scroll, so the first chip lines up
 * with the screen's other content while scrolled chips run on to the edge. The full width in
 * wrapping is what makes the chips wrap: sideways scrolling content would otherwise grow with
 * them.
 */
const styles = StyleSheet.create({
  // The row reaches into the screen's side padding, and over its lines as far as a finger does.
  scroll: { marginHorizontal: -Spacing.Thick24, marginVertical: -REACH, flexGrow: 0 },
  content: {
    paddingHorizontal: Spacing.Thick24,
    paddingVertical: REACH,
    gap: Spacing.Smallest8,
  },
  wrapping: { flexWrap: 'wrap', width: '100%' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 34,
    minWidth: 44,
    paddingHorizontal: Spacing.Regular16,
    overflow: 'hidden',
    borderRadius: 94,
    borderWidth: 1,
    borderColor: Colors.gray2,
    backgroundColor: Colors.gray1,
  },
  selected: { borderColor: Colors.black, backgroundColor: Colors.black },
  arrow: { marginBottom: 2, marginLeft: 4 },
})
