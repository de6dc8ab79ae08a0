import { BottomSheetView } from '@gorhom/bottom-sheet'
import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { ScrollView } from 'react-native-gesture-handler'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import BottomSheetBase, { type BottomSheetHandle } from 'src/components/BottomSheetBase'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import OptionLineItem from 'src/tokens/picker/OptionLineItem'
import { networksIconSelector } from 'src/tokens/selectors'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import type { NetworkId } from 'src/web3/networks'

interface Props {
  forwardedRef: RefObject<BottomSheetHandle | null>
  allNetworkIds: NetworkId[]
  selectedNetworkIds: NetworkId[]
  setSelectedNetworkIds: (selectedNetworkIds: NetworkId[]) => void
}

/** All networks, or one of them. While all are chosen, only the row for all of them is marked. */
export default function NetworkMultiSelectBottomSheet({
  forwardedRef,
  allNetworkIds,
  selectedNetworkIds,
  setSelectedNetworkIds,
}: Props) {
  const { t } = useTranslation()
  const { height } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  const icons = useSelector(networksIconSelector)
  const isEverythingSelected = selectedNetworkIds.length === allNetworkIds.length

  const select = (networkIds: NetworkId[]) => {
    setSelectedNetworkIds(networkIds)
    forwardedRef.current?.close()
  }

  return (
    <BottomSheetBase
      forwardedRef={forwardedRef}
      handleIndicatorStyle={styles.invisible}
      backgroundStyle={styles.transparent}
    >
      <BottomSheetView
        style={[styles.sheet, { paddingBottom: Math.max(bottom, Spacing.Regular16) }]}
      >
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('multiSelect.switchNetwork')}
          </Text>
          <ScrollView style={{ maxHeight: Math.min(HIGHEST_LIST, height * 0.6) }}>
            <OptionLineItem
              text={t('multiSelect.allNetworks')}
              isSelected={isEverythingSelected}
              onPress={() => select(allNetworkIds)}
            />
            {allNetworkIds.map((id) => (
              <OptionLineItem
                key={id}
                text={NETWORK_NAMES[id]}
                iconUrl={icons[id]}
                isSelected={!isEverythingSelected && selectedNetworkIds.includes(id)}
                onPress={() => select([id])}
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
