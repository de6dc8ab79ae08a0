import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import BorderlessButton from 'src/components/BorderlessButton'
import type { FilterChip } from 'src/components/FilterChipsCarousel'
import Text from 'src/components/Text'
import type { Dapp } from 'src/dapps/types'
import Trans from 'src/i18n/Trans'
import { upperCase } from 'src/i18n/upperCase'
import InfoIcon from 'src/icons/InfoIcon'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop, Spacing } from 'src/styles/styles'

interface Props {
  selectedFilter?: FilterChip<Dapp>
  removeFilter: (chip: FilterChip<Dapp>) => void
  searchTerm: string
}

/** Tells why a list is empty. */
export default function NoResults({ selectedFilter, removeFilter, searchTerm }: Props) {
  const { t, i18n } = useTranslation()
  return (
    <View style={styles.container} accessibilityLiveRegion="polite" testID="NoResults">
      {!!searchTerm && (
        <View style={styles.row}>
          <InfoIcon color={Colors.infoDark} />
          <Text style={styles.text}>
            <Trans i18nKey="dappsScreen.emptyResults.searchMessage" values={{ searchTerm }}>
              <Text style={typeScale.labelSemiBoldSmall} />
            </Trans>
          </Text>
        </View>
      )}
      {selectedFilter && (
        <View style={[styles.row, styles.filterRow]}>
          <Text style={styles.filterText}>
            <Trans
              i18nKey="dappsScreen.emptyResults.message"
              values={{ filter: upperCase(selectedFilter.name, i18n.language) }}
            >
              <Text style={styles.filter} />
            </Trans>
          </Text>
          <BorderlessButton
            onPress={() => removeFilter(selectedFilter)}
            hitSlop={iconHitslop}
            style={styles.remove}
            testID="NoResults/RemoveFilter"
          >
            {t('dappsScreen.emptyResults.removeFilter')}
          </BorderlessButton>
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  container: { gap: Spacing.Regular16, paddingTop: Spacing.Regular16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  text: { ...typeScale.bodySmall, flex: 1 },
  // With large texts the button goes below.
  filterRow: { flexWrap: 'wrap' },
  filterText: { ...typeScale.bodySmall, flexGrow: 1, flexBasis: textLength(110) },
  filter: { color: Colors.infoDark },
  remove: { ...typeScale.labelSemiBoldSmall, textDecorationLine: 'underline' },
})
