import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useEffect, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, RefreshControl, SectionList, StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import FilterChipsCarousel from 'src/components/FilterChipsCarousel'
import SearchInput from 'src/components/SearchInput'
import Text from 'src/components/Text'
import { useKeyboardHeight } from 'src/components/useKeyboardHeight'
import { useTightSearch } from 'src/components/useTightSearch'
import DappCard from 'src/dapps/DappCard'
import DappFeaturedActions from 'src/dapps/DappFeaturedActions'
import NoResults from 'src/dapps/NoResults'
import { explorerSections, type Section } from 'src/dapps/sections'
import {
  dappsCategoriesAlphabeticalSelector,
  dappsListApiUrlSelector,
  dappsListErrorSelector,
  dappsListLoadingSelector,
  favoriteDappsWithCategoryNamesSelector,
  nonFavoriteDappsWithCategoryNamesSelector,
} from 'src/dapps/selectors'
import { fetchDappsList } from 'src/dapps/slice'
import type { Dapp } from 'src/dapps/types'
import { useCategoryFilter } from 'src/dapps/useCategoryFilter'
import { useDappFavoritedToast } from 'src/dapps/useDappFavoritedToast'
import { useDirectoryVisit } from 'src/dapps/useDirectoryVisit'
import { useOpenDapp } from 'src/dapps/useOpenDapp'
import { upperCase } from 'src/i18n/upperCase'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import { useFadingTitle } from 'src/navigator/headers/useFadingTitle'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.DappsScreen>

const List = Animated.createAnimatedComponent(SectionList<Dapp, Section>)

/** The whole directory, to be searched and filtered. */
export default function DappsScreen({ navigation }: Props) {
  const { t, i18n } = useTranslation()
  const dispatch = useDispatch()
  const { bottom } = useSafeAreaInsets()
  const keyboardHeight = useKeyboardHeight()
  const list = useRef<SectionList<Dapp, Section>>(null)
  const [searchTerm, setSearchTerm] = useState('')
  const isTight = useTightSearch(searchTerm)

  const isLoading = useSelector(dappsListLoadingSelector)
  const error = useSelector(dappsListErrorSelector)
  const hasService = !!useSelector(dappsListApiUrlSelector)
  const categories = useSelector(dappsCategoriesAlphabeticalSelector)
  const favorites = useSelector(favoriteDappsWithCategoryNamesSelector)
  const others = useSelector(nonFavoriteDappsWithCategoryNamesSelector)
  const { chips, chipRow, selectedFilter, handleToggleFilterChip, removeFilter } =
    useCategoryFilter(categories)
  const { onFavoriteDapp, DappFavoritedToast } = useDappFavoritedToast(list)
  const { onSelectDapp } = useOpenDapp()
  const title = t('dappsScreen.exploreDapps')
  const { onScroll, onTitleLayout } = useFadingTitle(navigation, title, 0.67)
  useDirectoryVisit()
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was found last belongs at the top
  useEffect(() => {
    if (isTight) list.current?.getScrollResponder()?.scrollTo({ y: 0, animated: false })
  }, [isTight, searchTerm])

  // With keys of their own the rows stay as they are when the favourites' section comes or goes.
  const sections = explorerSections(
    { favorites, others },
    searchTerm,
    selectedFilter?.filterFn
  ).map((section) => ({ ...section, key: section.dappSection }))
  const open = (dapp: Dapp, index: number, { dappSection }: Section) =>
    onSelectDapp(
      { ...dapp, openedFrom: dappSection },
      {
        position: index + 1,
        activeFilter: selectedFilter?.id ?? 'all',
        activeSearchTerm: searchTerm,
        fromScreen: Screens.DappsScreen,
      }
    )

  return (
    <View style={styles.screen} testID="DappsScreen">
      {((!isLoading && !!error) || (!hasService && categories.length === 0)) && (
        <Text style={styles.error} accessibilityRole="alert">
          {t('dappsScreen.errorMessage')}
        </Text>
      )}
      {categories.length > 0 && (
        <List
          ref={list}
          sections={sections}
          keyExtractor={({ id }) => id}
          renderItem={({ item, index, section }) => (
            <DappCard
              dapp={item}
              showBorder
              cardStyle={styles.card}
              onPressDapp={() => open(item, index, section)}
              onFavoriteDapp={onFavoriteDapp}
            />
          )}
          renderSectionHeader={({ section }) =>
            isTight ? null : (
              <Text style={styles.sectionTitle} accessibilityRole="header">
                {upperCase(t(section.titleKey), i18n.language)}
              </Text>
            )
          }
          renderSectionFooter={({ section }) =>
            section.data.length > 0 ? null : (
              <NoResults
                selectedFilter={selectedFilter}
                removeFilter={removeFilter}
                searchTerm={searchTerm}
              />
            )
          }
          ListHeaderComponent={
            <View style={styles.header}>
              {!isTight && (
                <>
                  <Text accessibilityRole="header" onLayout={onTitleLayout} style={styles.title}>
                    {title}
                  </Text>
                  <DappFeaturedActions />
                </>
              )}
              <SearchInput
                value={searchTerm}
                onChangeText={setSearchTerm}
                placeholder={t('dappsScreen.searchPlaceHolder')}
                allowFontScaling={false}
              />
              {!(isTight && keyboardHeight) && (
                <FilterChipsCarousel
                  chips={chips}
                  onSelectChip={handleToggleFilterChip}
                  forwardedRef={chipRow}
                />
              )}
            </View>
          }
          ListFooterComponent={
            <Text style={styles.disclaimer}>{t('dappsDisclaimerAllDapps')}</Text>
          }
          ListFooterComponentStyle={styles.footer}
          refreshControl={
            <RefreshControl
              refreshing={isLoading}
              onRefresh={() => dispatch(fetchDappsList())}
              colors={[Colors.accent]}
              tintColor={Colors.accent}
            />
          }
          contentContainerStyle={[
            styles.content,
            { paddingBottom: Math.max(bottom, Spacing.Regular16) + keyboardHeight },
          ]}
          stickySectionHeadersEnabled={false}
          keyboardShouldPersistTaps="always"
          // A list that gets shorter during the typing would count as dragged in a browser, and close the keyboard.
          keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
          onScroll={onScroll}
          scrollEventThrottle={16}
        />
      )}
      {DappFavoritedToast}
    </View>
  )
}

DappsScreen.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  title: typeScale.titleMedium,
  screen: { flex: 1, backgroundColor: Colors.white },
  error: { ...typeScale.bodyMedium, padding: Spacing.Regular16, textAlign: 'center' },
  content: { ...readable, flexGrow: 1, paddingHorizontal: Spacing.Thick24 },
  header: { gap: Spacing.Regular16 },
  sectionTitle: { ...typeScale.labelXSmall, color: Colors.gray4, marginTop: Spacing.Thick24 },
  card: { marginTop: Spacing.Small12 },
  footer: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: Spacing.Large32 },
  disclaimer: { ...typeScale.bodyXSmall, color: Colors.gray4, textAlign: 'center' },
})
