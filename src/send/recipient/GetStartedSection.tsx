import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { IconCircle } from 'src/send/recipient/ChoiceRow'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** For someone who has never paid anybody. */
export default function GetStartedSection() {
  const { t } = useTranslation()
  return (
    <View style={styles.card} testID="SelectRecipient/GetStarted">
      <View>
        <Text style={styles.detail}>{t('sendSelectRecipient.getStarted.subtitle')}</Text>
        <Text style={styles.title}>{t('sendSelectRecipient.getStarted.title')}</Text>
      </View>
      {(['one', 'two'] as const).map((option, index) => (
        <View key={option} style={styles.option}>
          <IconCircle color={Colors.white}>
            <Text style={styles.title} maxFontSizeMultiplier={1.4}>
              {index + 1}
            </Text>
          </IconCircle>
          <View style={styles.texts}>
            <Text style={styles.optionTitle}>
              {t(`sendSelectRecipient.getStarted.options.${option}.title`)}
            </Text>
            <Text style={styles.detail}>
              {t(`sendSelectRecipient.getStarted.options.${option}.subtitle`)}
            </Text>
          </View>
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    margin: Spacing.Thick24,
    padding: Spacing.Regular16,
    gap: Spacing.Regular16,
    borderRadius: 10,
    backgroundColor: Colors.gray1,
  },
  title: { ...typeScale.labelMedium, color: Colors.black },
  option: { flexDirection: 'row', gap: Spacing.Small12 },
  texts: { flex: 1 },
  optionTitle: typeScale.labelSmall,
  detail: { ...typeScale.bodyXSmall, color: Colors.gray4 },
})
