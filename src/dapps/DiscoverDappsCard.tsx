import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappExplorerEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import DappCard from 'src/dapps/DappCard'
import { discoverSections } from 'src/dapps/sections'
import { favoriteDappsSelector, mostPopularDappsSelector } from 'src/dapps/selectors'
import { useDirectoryVisit } from 'src/dapps/useDirectoryVisit'
import { useOpenDapp } from 'src/dapps/useOpenDapp'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop, Spacing } from 'src/styles/styles'

function exploreAll() {
  AppAnalytics.track(DappExplorerEvents.dapp_explore_all)
  navigate(Screens.DappsScreen)
}

/** A few favourite and popular dapps, and the way to all of them. */
export default function DiscoverDappsCard() {
  const { t } = useTranslation()
  const favorites = useSelector(favoriteDappsSelector)
  const mostPopular = useSelector(mostPopularDappsSelector)
  const { onSelectDapp } = useOpenDapp()
  useDirectoryVisit()

  return (
    <View style={styles.card} testID="DiscoverDappsCard">
      <Text accessibilityRole="header" style={styles.title}>
        {t('dappsScreen.exploreDapps')}
      </Text>
      {discoverSections(favorites, mostPopular).map(({ dappSection, titleKey, data }) => (
        <View key={dappSection}>
          <Text accessibilityRole="header" style={styles.sectionTitle}>
            {t(titleKey)}
          </Text>
          {data.map((dapp, index) => (
            <DappCard
              key={dapp.id}
              dapp={dapp}
              disableFavoriting
              cardContentContainerStyle={styles.row}
              onPressDapp={() =>
                onSelectDapp(
                  { ...dapp, openedFrom: dappSection },
                  { position: index + 1, fromScreen: Screens.TabDiscover }
                )
              }
            />
          ))}
        </View>
      ))}
      <TextButton
        onPress={exploreAll}
        hitSlop={iconHitslop}
        style={styles.exploreAll}
        containerStyle={styles.button}
      >
        {t('dappsScreen.exploreAll')}
      </TextButton>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    padding: Spacing.Regular16,
    borderWidth: 1,
    borderColor: Colors.gray2,
    borderRadius: 8,
  },
  title: typeScale.labelSemiBoldMedium,
  sectionTitle: { ...typeScale.labelXSmall, color: Colors.gray4, marginTop: Spacing.Smallest8 },
  row: { paddingLeft: 0 },
  button: { alignSelf: 'center', marginTop: Spacing.Smallest8 },
  exploreAll: { ...typeScale.labelSemiBoldXSmall, color: Colors.accent },
})
