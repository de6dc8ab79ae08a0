/*
 * A bottom sheet with one row for everything and one for each option. The parent owns the
 * selection: a press computes a new list, which select hands to the parent, and the marks follow
 * from the props at the next render. The mode decides whether a press adds to the selection and
 * leaves the sheet open, or replaces the selection and closes it.
 */
import { BottomSheetView } from '@gorhom/bottom-sheet'
import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { ScrollView } from 'react-native-gesture-handler'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import BottomSheetBase, { type BottomSheetHandle } from 'src/components/BottomSheetBase'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import OptionLineItem from 'src/tokens/picker/OptionLineItem'

export interface MultiSelectOption<Id extends string = string> {
  id: Id
  text: string
  iconUrl?: string
}

interface Props<Id extends string> {
  forwardedRef: RefObject<BottomSheetHandle | null>
  onSelect?: (selectedOptions: Id[]) => void
  onOpen?: () => void
  options: MultiSelectOption<Id>[]
  selectedOptions: Id[]
  /**
   * Has to store the list and pass it back as selectedOptions; the sheet keeps no copy of its own.
   */
  setSelectedOptions: (selectedOptions: Id[]) => void
  selectAllText: string
  title: string
  /** With "select-all-or-one" each choice closes the sheet. */
  mode?: 'select-multiple' | 'select-all-or-one'
}

/** A choice of some, or of all at once. While all are chosen, only the row for all of them is marked. */
export default function MultiSelectBottomSheet<Id extends string>({
  forwardedRef,
  onSelect,
  onOpen,
  options,
  selectedOptions,
  setSelectedOptions,
  selectAllText,
  title,
  mode = 'select-multiple',
}: Props<Id>) {
  const { t } = useTranslation()
  const { height } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  // Only the lengths are compared, so selectedOptions must hold distinct ids taken from options.
  // With no options at all, an empty selection counts as everything.
  const isEverythingSelected = selectedOptions.length === options.length

  // All presses on options end here. onSelect is given the new list directly, because the
  // selectedOptions prop still holds the former one until the parent renders again.
  const select = (selected: Id[]) => {
    setSelectedOptions(selected)
    onSelect?.(selected)
    if (mode === 'select-all-or-one') {
      forwardedRef.current?.close()
    }
  }
  const pressOption = (id: Id) => {
    // While everything is chosen no single row is marked, so a press means "only this one": A, B
    // and C with a press on B become [B], not [A, C].
    if (mode === 'select-all-or-one' || isEverythingSelected) {
      select([id])
    } else if (selectedOptions.includes(id)) {
      // Taking away the last chosen option is allowed and leaves an empty list.
      select(selectedOptions.filter((selected) => selected !== id))
    } else {
      // Ids are added in the order of the presses, so [B] and a press on A give [B, A]. Adding the
      // last one that was missing moves the mark to the row for all.
      select([...selectedOptions, id])
    }
  }

  // The sheet's own background and handle are made invisible, so that the list and the button
  // below it appear as two separate cards. Pressing the row for all selects every option even if
  // all are chosen already; it never clears the selection.
  return (
    <BottomSheetBase
      forwardedRef={forwardedRef}
      onOpen={onOpen}
      handleIndicatorStyle={styles.invisible}
      backgroundStyle={styles.transparent}
    >
      <BottomSheetView
        style={[styles.sheet, { paddingBottom: Math.max(bottom, Spacing.Regular16) }]}
      >
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <ScrollView style={{ maxHeight: Math.min(HIGHEST_LIST, height * 0.6) }}>
            <OptionLineItem
              text={selectAllText}
              isSelected={isEverythingSelected}
              onPress={() => select(options.map(({ id }) => id))}
            />
            {options.map(({ id, text, iconUrl }) => (
              <OptionLineItem
                key={id}
                text={text}
                iconUrl={iconUrl}
                isSelected={!isEverythingSelected && selectedOptions.includes(id)}
                onPress={() => pressOption(id)}
              />
            ))}
          </ScrollView>
        </View>
        <Touchable
          onPress={() => forwardedRef.current?.close()}
          style={[styles.card, styles.done]}
          testID="MultiSelectBottomSheet/Done"
        >
          <Text style={styles.doneText}>{t('done')}</Text>
        </Touchable>
      </BottomSheetView>
    </BottomSheetBase>
  )
}

/**
 * Upper limit of the list's height, which is otherwise 60% of the window: 480 in a window 800
 * high, but 630 instead of 720 in one of 1200. Longer lists scroll. The constant may stand below
 * the component because it is read only when rendering.
 */
const HIGHEST_LIST = 630

const styles = StyleSheet.create({
  invisible: { opacity: 0 },
  transparent: { backgroundColor: 'transparent' },
  sheet: { paddingHorizontal: Spacing.Regular16, gap: Spacing.Smallest8 },
  card: { backgroundColor: Colors.white, borderRadius: 16, overflow: 'hidden' },
  title: {
    ...typeScale.labelSemiBoldSmall,
    color: Colors.gray3,
    textAlign: 'center',
    padding: Spacing.Regular16,
    borderBottomWidth: 1,
    borderBottomColor: Colors.gray2,
  },
  done: { minHeight: 56, alignItems: 'center', justifyContent: 'center' },
  doneText: typeScale.labelSemiBoldMedium,
})
