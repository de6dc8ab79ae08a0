import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PointsEvents } from 'src/analytics/Events'
import BorderlessButton from 'src/components/BorderlessButton'
import Button, { BtnSizes, BtnTypes, TextSizes } from 'src/components/Button'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import Text from 'src/components/Text'
import Trans from 'src/i18n/Trans'
import LogoHeart from 'src/images/LogoHeart'
import ActivityCardSection, { type SelectedCard } from 'src/points/ActivityCardSection'
import NumberTicker from 'src/points/NumberTicker'
import {
  pointsActivitiesSelector,
  pointsBalanceSelector,
  pointsBalanceStatusSelector,
} from 'src/points/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop, Spacing } from 'src/styles/styles'

interface Props {
  onShowHistory: () => void
  onShowCard: (card: SelectedCard) => void
  onShowDisclaimer: () => void
}

/** The balance, and the ways to raise it. */
export default function PointsOverview({ onShowHistory, onShowCard, onShowDisclaimer }: Props) {
  const { t } = useTranslation()
  const activities = useSelector(pointsActivitiesSelector)
  const balance = useSelector(pointsBalanceSelector)
  const balanceStatus = useSelector(pointsBalanceStatusSelector)

  const showHistory = () => {
    AppAnalytics.track(PointsEvents.points_screen_activity_press)
    onShowHistory()
  }
  const showDisclaimer = () => {
    AppAnalytics.track(PointsEvents.points_screen_disclaimer_press)
    onShowDisclaimer()
  }

  return (
    <View style={styles.content}>
      <View>
        <View style={styles.titleRow}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('points.title')}
          </Text>
          <Button
            text={t('points.activity')}
            onPress={showHistory}
            type={BtnTypes.SECONDARY}
            size={BtnSizes.SMALL}
            textSize={TextSizes.SMALL}
            testID="PointsActivityButton"
          />
        </View>
        <View style={styles.balanceRow}>
          <NumberTicker
            value={balance}
            disableAnimation={balanceStatus === 'loading'}
            testID="PointsBalance"
          />
          <LogoHeart size={28} />
        </View>
      </View>
      {activities.length > 0 ? (
        <>
          <View style={styles.infoCard}>
            <Text style={styles.infoTitle}>{t('points.infoCard.title')}</Text>
            <Text style={styles.infoText}>{t('points.infoCard.body')}</Text>
          </View>
          <ActivityCardSection pointsActivities={activities} onCardPress={onShowCard} />
        </>
      ) : (
        <InLineNotification
          variant={NotificationVariant.Info}
          hideIcon
          title={t('points.noActivities.title')}
          description={t('points.noActivities.body')}
        />
      )}
      <BorderlessButton onPress={showDisclaimer} hitSlop={iconHitslop} style={styles.disclaimer}>
        <Trans i18nKey="points.disclaimer.learnMoreCta">
          <Text style={styles.link} />
        </Trans>
      </BorderlessButton>
    </View>
  )
}

const styles = StyleSheet.create({
  infoTitle: typeScale.labelSemiBoldSmall,
  infoText: typeScale.bodyXSmall,
  content: { gap: Spacing.Thick24, padding: Spacing.Thick24, paddingTop: Spacing.Tiny4 },
  titleRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: Spacing.Smallest8,
  },
  title: { ...typeScale.titleMedium, flexShrink: 1 },
  balanceRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Smallest8,
    marginTop: Spacing.Smallest8,
  },
  infoCard: {
    gap: Spacing.Tiny4,
    padding: Spacing.Regular16,
    borderRadius: 12,
    backgroundColor: Colors.successLight,
  },
  disclaimer: { ...typeScale.bodySmall, color: Colors.gray4, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
})
