import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { EarnEvents } from 'src/analytics/Events'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import type { PoolProperties } from 'src/earn/events'
import { CardFrame, type CardProps } from 'src/earn/poolInfo/Cards'
import DataDown from 'src/icons/DataDown'
import DataUp from 'src/icons/DataUp'
import type { EarnDataProps, SafetyRisk } from 'src/positions/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

const levels = ['low', 'medium', 'high']
const barHeights = [8, 13, 18]

interface Props extends CardProps {
  safety: NonNullable<EarnDataProps['safety']>
  commonAnalyticsProps: PoolProperties
}

export default function SafetyCard({ safety, commonAnalyticsProps, onInfoIconPress }: Props) {
  const { t } = useTranslation()
  const [expanded, setExpanded] = useState(false)
  const score = levels.indexOf(safety.level) + 1

  const toggle = () => {
    setExpanded(!expanded)
    AppAnalytics.track(EarnEvents.earn_pool_info_tap_safety_details, {
      action: expanded ? 'collapse' : 'expand',
      ...commonAnalyticsProps,
    })
  }

  return (
    <CardFrame
      label={t('earnFlow.poolInfoScreen.safetyScore')}
      picture={
        <View style={styles.bars} accessible role="img" aria-label={`${score}/${levels.length}`}>
          {barHeights.map((height, index) => (
            <View
              key={height}
              style={{
                width: 4,
                height,
                backgroundColor: index < score ? Colors.accent : Colors.gray2,
              }}
            />
          ))}
        </View>
      }
      onInfoIconPress={onInfoIconPress}
      testID="SafetyCard"
    >
      {expanded && (
        <View style={styles.risks}>
          {safety.risks.map((risk) => (
            <Risk key={`${risk.category}:${risk.title}`} risk={risk} />
          ))}
        </View>
      )}
      <Touchable onPress={toggle} hitSlop={hitSlop} accessibilityState={{ expanded }}>
        <Text style={styles.toggle}>
          {expanded
            ? t('earnFlow.poolInfoScreen.viewLessDetails')
            : t('earnFlow.poolInfoScreen.viewMoreDetails')}
        </Text>
      </Touchable>
    </CardFrame>
  )
}

function Risk({ risk: { isPositive, title, category } }: { risk: SafetyRisk }) {
  return (
    <View style={styles.risk}>
      <View style={styles.riskIcon} accessible role="img" aria-label={isPositive ? '+' : '−'}>
        {isPositive ? <DataUp /> : <DataDown />}
      </View>
      <View style={styles.riskTexts}>
        <Text style={styles.riskTitle}>{title}</Text>
        <Text style={styles.category}>{category}</Text>
      </View>
    </View>
  )
}

// More below than above, where the label's own reach ends.
const hitSlop = { top: Spacing.Smallest8, bottom: Spacing.Regular16 }

const styles = StyleSheet.create({
  bars: { flexDirection: 'row', alignItems: 'flex-end', gap: 2 },
  risks: { gap: Spacing.Thick24 },
  risk: { flexDirection: 'row', gap: Spacing.Smallest8 },
  riskIcon: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  riskTexts: { flex: 1 },
  riskTitle: typeScale.labelMedium,
  category: { ...typeScale.bodySmall, color: Colors.gray3 },
  toggle: { ...typeScale.labelSemiBoldSmall, color: Colors.gray3, textAlign: 'center' },
})
