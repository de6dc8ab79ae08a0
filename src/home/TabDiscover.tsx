import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'
import Text from 'src/components/Text'
import DappFeaturedActions from 'src/dapps/DappFeaturedActions'
import DiscoverDappsCard from 'src/dapps/DiscoverDappsCard'
import EarnCard from 'src/earn/discover/EarnCard'
import { useFadingTitle } from 'src/navigator/headers/useFadingTitle'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import PointsDiscoverCard from 'src/points/PointsDiscoverCard'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'

type Props = NativeStackScreenProps<StackParamList, Screens.TabDiscover>

export default function TabDiscover({ navigation }: Props) {
  const { t } = useTranslation()
  const title = t('bottomTabsNavigator.discover.title')
  const { onScroll, onTitleLayout } = useFadingTitle(navigation, title, 0.67)

  return (
    <Animated.ScrollView
      onScroll={onScroll}
      scrollEventThrottle={16}
      style={styles.screen}
      testID="DiscoverScrollView"
    >
      <View style={styles.content} testID="DAppsExplorerScreen">
        <Text accessibilityRole="header" onLayout={onTitleLayout} style={styles.title}>
          {title}
        </Text>
        <DappFeaturedActions />
        <PointsDiscoverCard />
        <EarnCard />
        <DiscoverDappsCard />
      </View>
    </Animated.ScrollView>
  )
}

const styles = StyleSheet.create({
  title: typeScale.titleMedium,
  screen: { backgroundColor: Colors.white },
  content: { ...readable, gap: Spacing.Thick24, padding: Spacing.Thick24, paddingTop: 0 },
})
