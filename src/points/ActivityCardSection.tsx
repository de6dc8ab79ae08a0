import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Celebration from 'src/icons/Celebration'
import EarnCoins from 'src/icons/EarnCoins'
import MagicWand from 'src/icons/MagicWand'
import SwapArrows from 'src/icons/SwapArrows'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import ActivityCard, { type ActivityCardProps, MoreComingCard } from 'src/points/ActivityCard'
import { compareAmountAndTitle } from 'src/points/compareAmountAndTitle'
import type { OfferedActivity } from 'src/points/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** A card as its sheet shows it. */
export interface SelectedCard extends ActivityCardProps {
  body: string
  cta?: { text: string; onPress: () => void }
}

interface Props {
  pointsActivities: OfferedActivity[]
  onCardPress: (card: SelectedCard) => void
}

/** The activities that can be done again: the name of their texts, their icon, and where they are done. */
const repeatable = {
  swap: { name: 'swap', icon: <SwapArrows />, screen: Screens.SwapScreenWithBack },
  'create-live-link': {
    name: 'createLiveLink',
    icon: <MagicWand color={Colors.black} />,
    screen: Screens.JumpstartEnterAmount,
  },
  'deposit-earn': {
    name: 'depositEarn',
    icon: <EarnCoins color={Colors.black} />,
    screen: Screens.EarnHome,
  },
} as const

export default function ActivityCardSection({ pointsActivities, onCardPress }: Props) {
  const { t } = useTranslation()

  const toCard = (activity: OfferedActivity): ActivityCardProps => {
    if (activity.activityId === 'create-wallet') {
      const title = t('points.activityCards.createWallet.title')
      return { ...activity, title, icon: <Celebration /> }
    }
    const { name, icon, screen } = repeatable[activity.activityId]
    const texts = `points.activityCards.${name}` as const
    const selected: SelectedCard = {
      ...activity,
      icon,
      title: t(`${texts}.bottomSheet.title`),
      body: t(`${texts}.bottomSheet.body`, { pointsValue: activity.pointsAmount }),
      cta: { text: t(`${texts}.bottomSheet.cta`), onPress: () => navigate(screen) },
    }
    return { ...activity, icon, title: t(`${texts}.title`), onPress: () => onCardPress(selected) }
  }
  const cards = pointsActivities.map(toCard).sort(compareAmountAndTitle)
  const draw = (card: ActivityCardProps) => <ActivityCard key={card.activityId} {...card} />

  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('points.activitySection.title')}
      </Text>
      <Text style={styles.body}>{t('points.activitySection.body')}</Text>
      {cards.filter(({ completed }) => !completed).map(draw)}
      <MoreComingCard />
      {cards.filter(({ completed }) => completed).map(draw)}
    </View>
  )
}

const styles = StyleSheet.create({
  title: typeScale.labelSemiBoldMedium,
  section: {
    gap: Spacing.Smallest8,
    padding: Spacing.Regular16,
    borderWidth: 1,
    borderColor: Colors.gray2,
    borderRadius: 12,
  },
  body: { ...typeScale.bodySmall, color: Colors.gray4, marginBottom: Spacing.Smallest8 },
})
