import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import Wallet from 'src/icons/Wallet'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { positionsWithClaimableRewardsSelector } from 'src/positions/selectors'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

const handleShowRewardsShortcuts = () => navigate(Screens.DappShortcutsRewards)

/** Leads to the rewards that wait in dapps, when there are any. */
export default function DappFeaturedActions() {
  const { t } = useTranslation()
  const showClaims = useFeatureGate(StatsigFeatureGates.SHOW_CLAIM_SHORTCUTS)
  const positions = useSelector(positionsWithClaimableRewardsSelector)
  if (!showClaims || positions.length === 0) return null
  return (
    <FeaturedAction
      image={<Wallet />}
      title={t('dappShortcuts.rewards.title')}
      description={t('dappShortcuts.rewards.description')}
      onPress={handleShowRewardsShortcuts}
    />
  )
}

interface ActionProps {
  image: ReactNode
  title: string
  description: string
  onPress: () => void
}

function FeaturedAction({ image, title, description, onPress }: ActionProps) {
  return (
    <Touchable onPress={onPress} borderRadius={8} style={styles.card} testID="DappFeaturedAction">
      <View aria-hidden>{image}</View>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.description}>{description}</Text>
      </View>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  title: typeScale.labelSemiBoldSmall,
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Regular16,
    borderWidth: 1,
    borderColor: Colors.gray2,
  },
  texts: { flex: 1 },
  description: { ...typeScale.bodyXSmall, color: Colors.gray4 },
})
