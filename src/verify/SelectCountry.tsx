import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import SearchInput from 'src/components/SearchInput'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { useKeyboardHeight } from 'src/components/useKeyboardHeight'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { headerWithCloseButton } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { LocalizedCountry } from 'src/utils/Countries'
import { getCountryFeatures } from 'src/utils/countryFeatures'

type Props = NativeStackScreenProps<StackParamList, Screens.SelectCountry>

export default function SelectCountry({ route }: Props) {
  const { countries, onSelectCountry } = route.params
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  const keyboardHeight = useKeyboardHeight()
  const [search, setSearch] = useState('')
  const offered = countries
    .getFilteredCountries(search)
    .filter(({ alpha2 }) => !getCountryFeatures(alpha2).SANCTIONED_COUNTRY)

  return (
    <View style={styles.screen}>
      <SearchInput
        placeholder={t('search')}
        value={search}
        onChangeText={setSearch}
        style={styles.search}
      />
      <FlatList
        data={offered}
        keyExtractor={({ alpha2 }) => alpha2}
        renderItem={({ item }) => (
          <SelectCountryItem
            country={item}
            onSelect={({ alpha2 }) => onSelectCountry(alpha2)}
            testID={`Country_${item.alpha2}`}
          />
        )}
        initialNumToRender={20}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={{ paddingBottom: bottom + keyboardHeight }}
      />
    </View>
  )
}

SelectCountry.navigationOptions = {
  ...headerWithCloseButton,
  headerTitle: () => <Title />,
  headerTransparent: false,
}

function Title() {
  const { t } = useTranslation()
  return <HeaderTitleWithSubtitle title={t('selectCountryCode')} />
}

interface ItemProps {
  country: LocalizedCountry
  onSelect: (country: LocalizedCountry) => void
  testID: string
}

function SelectCountryItem({ country, onSelect, testID }: ItemProps) {
  return (
    <Touchable
      onPress={() => onSelect(country)}
      accessibilityRole="button"
      style={styles.row}
      testID={testID}
    >
      <Text style={typeScale.titleSmall}>{country.emoji}</Text>
      <Text style={styles.name}>{country.displayName}</Text>
      <Text style={styles.code} numberOfLines={1}>
        {country.countryCallingCode}
      </Text>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.white },
  search: { marginHorizontal: Spacing.Regular16, marginVertical: Spacing.Smallest8 },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: Spacing.Small12,
    paddingHorizontal: Spacing.Regular16,
    paddingVertical: Spacing.Small12,
  },
  name: { ...typeScale.bodyMedium, flexGrow: 1, flexBasis: textLength(104) },
  code: { ...typeScale.bodyMedium, color: Colors.gray3, marginLeft: 'auto' },
})
