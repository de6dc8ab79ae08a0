import { useHeaderHeight } from '@react-navigation/elements'
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { EarnEvents } from 'src/analytics/Events'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import Text from 'src/components/Text'
import DetailsItem from 'src/earn/DetailsItem'
import { EarnTabType } from 'src/earn/types'
import ArrowDown from 'src/icons/ArrowDown'
import EarnCoins from 'src/icons/EarnCoins'
import Manage from 'src/icons/Manage'
import Blob from 'src/images/Blob'
import Palm from 'src/images/Palm'
import { headerWithCloseButton } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams } from 'src/statsig/hooks'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'

/** In a lower window the palm sinks, so that it stays out from behind the texts. */
const FULL_HEIGHT = 760

/** What earning is, for those who haven't begun. */
export default function EarnInfoScreen() {
  const { t } = useTranslation()
  const { height } = useWindowDimensions()
  const paddingTop = useHeaderHeight()
  const paddingBottom = Math.max(useSafeAreaInsets().bottom, Spacing.Regular16)
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])

  const learnMore = () => {
    AppAnalytics.track(EarnEvents.earn_info_learn_press)
    navigate(Screens.WebViewScreen, { uri: links.earnStablecoinsLearnMore })
  }
  const startEarning = () => {
    AppAnalytics.track(EarnEvents.earn_info_earn_press)
    navigate(Screens.EarnHome, { activeEarnTab: EarnTabType.AllPools })
  }

  return (
    <View style={[styles.screen, { paddingTop, paddingBottom }]}>
      <View style={styles.decorations} aria-hidden>
        <Blob style={styles.blob} />
        <Palm style={[styles.palm, { bottom: Math.min(0, height - FULL_HEIGHT) }]} />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('earnFlow.earnInfo.title')}
        </Text>
        <View style={styles.details}>
          <DetailsItem
            icon={<EarnCoins size={20} color={Colors.black} />}
            title={t('earnFlow.earnInfo.details.work.title')}
            subtitle={t('earnFlow.earnInfo.details.work.subtitle')}
          />
          <DetailsItem
            icon={<Manage size={20} color={Colors.black} />}
            title={t('earnFlow.earnInfo.details.manage.titleV1_94')}
            subtitle={t('earnFlow.earnInfo.details.manage.subtitleV1_94')}
          />
          <DetailsItem
            icon={<ArrowDown size={24} color={Colors.black} />}
            title={t('earnFlow.earnInfo.details.access.title')}
            subtitle={t('earnFlow.earnInfo.details.access.subtitle')}
          />
        </View>
      </ScrollView>
      <View style={styles.buttons}>
        <Button
          type={BtnTypes.SECONDARY}
          size={BtnSizes.FULL}
          text={t('earnFlow.earnInfo.action.learn')}
          onPress={learnMore}
        />
        <Button
          size={BtnSizes.FULL}
          text={t('earnFlow.earnInfo.action.earn')}
          onPress={startEarning}
        />
      </View>
    </View>
  )
}

EarnInfoScreen.navigationOptions = {
  ...headerWithCloseButton,
  headerTransparent: true,
  headerStyle: { backgroundColor: 'transparent' },
} satisfies NativeStackNavigationOptions

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Colors.white },
  decorations: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  blob: { position: 'absolute', top: -Spacing.Large32, left: 53 },
  palm: { position: 'absolute' },
  content: { ...readable, padding: Spacing.Regular16 },
  title: { ...typeScale.titleLarge, textAlign: 'center', marginBottom: Spacing.Thick24 },
  details: { gap: Spacing.Large32 },
  buttons: { ...readable, gap: Spacing.Smallest8, paddingHorizontal: Spacing.Regular16 },
})
