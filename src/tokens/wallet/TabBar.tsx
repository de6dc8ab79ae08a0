import { useTranslation } from 'react-i18next'
import { useWindowDimensions } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AssetsEvents } from 'src/analytics/Events'
import Tabs from 'src/components/Tabs'
import { Spacing } from 'src/styles/styles'
import { AssetTabType } from 'src/tokens/types'

const viewEvents = {
  [AssetTabType.Tokens]: AssetsEvents.view_wallet_assets,
  [AssetTabType.Collectibles]: AssetsEvents.view_collectibles,
  [AssetTabType.Positions]: AssetsEvents.view_dapp_positions,
} as const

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
  }

  return (
    <Tabs
      tabs={tabs}
      activeTab={activeTab}
      onChange={handlePress}
      gap={gap}
      testID="Assets/TabBar"
    />
  )
}
