import { useTranslation } from 'react-i18next'
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import GradientBlock from 'src/components/GradientBlock'
import Touchable from 'src/components/Touchable'
import { vibrateInformative } from 'src/platform/haptics'
import Colors from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { AssetTabType } from 'src/tokens/types'

const viewEvents = {
  [AssetTabType.Tokens]: AssetsEvents.view_wallet_assets,
  [AssetTabType.Collectibles]: AssetsEvents.view_collectibles,
  [AssetTabType.Positions]: AssetsEvents.view_dapp_positions,
}

interface Props {
  activeTab: AssetTabType
  onChange: (tab: AssetTabType) => void
  displayPositions: boolean
}

export default function TabBar({ activeTab, onChange, displayPositions }: Props) {
  const { t } = useTranslation()
  const { width } = useWindowDimensions()
  const tabs = [
    { tab: AssetTabType.Tokens, label: t('assets.tabBar.tokens') },
    { tab: AssetTabType.Collectibles, label: t('assets.tabBar.collectibles') },
    ...(displayPositions
      ? [{ tab: AssetTabType.Positions, label: t('assets.tabBar.dappPositions') }]
      : []),
  ]
  const gap = displayPositions && width < 340 ? Spacing.Smallest8 : Spacing.Regular16

  const handlePress = (tab: AssetTabType) => {
    AppAnalytics.track(viewEvents[tab])
    onChange(tab)
    vibrateInformative()
  }

  return (
    <View style={[styles.row, { gap }]} accessibilityRole="tablist" testID="Assets/TabBar">
      {tabs.map(({ tab, label }) => (
        <Touchable
          key={tab}
          onPress={() => handlePress(tab)}
          hitSlop={hitSlop}
          accessibilityRole="tab"
          accessibilityState={{ selected: tab === activeTab }}
          testID={`Assets/TabBarItem/${AssetTabType[tab]}`}
        >
          <Text numberOfLines={1} style={tab === activeTab ? styles.selected : styles.label}>
            {label}
          </Text>
          {tab === activeTab && <GradientBlock style={styles.underline} />}
        </Touchable>
      ))}
    </View>
  )
}

const hitSlop = { top: 12, bottom: 12 }

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  label: { ...typeScale.bodyMedium, color: Colors.gray3 },
  selected: { ...typeScale.labelMedium, color: Colors.black },
  underline: { height: 2, marginTop: 4 },
})
