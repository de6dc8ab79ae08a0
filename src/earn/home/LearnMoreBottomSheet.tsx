import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Text from 'src/components/Text'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  learnMoreBottomSheetRef: RefObject<BottomSheetHandle | null>
}

export default function LearnMoreBottomSheet({ learnMoreBottomSheetRef }: Props) {
  const { t } = useTranslation()
  return (
    <BottomSheet
      forwardedRef={learnMoreBottomSheetRef}
      title={t('earnFlow.home.learnMoreBottomSheet.bottomSheetTitle')}
      testId="Earn/Home/LearnMoreBottomSheet"
    >
      <View style={styles.sections}>
        <Section
          subtitle={t('earnFlow.home.learnMoreBottomSheet.yieldPoolSubtitle')}
          description={t('earnFlow.home.learnMoreBottomSheet.yieldPoolDescription')}
        />
        <Section
          subtitle={t('earnFlow.home.learnMoreBottomSheet.chooseSubtitle')}
          description={t('earnFlow.home.learnMoreBottomSheet.chooseDescription')}
        />
      </View>
    </BottomSheet>
  )
}

function Section({ subtitle, description }: { subtitle: string; description: string }) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.subtitle}>
        {subtitle}
      </Text>
      <Text style={styles.description}>{description}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  sections: { gap: Spacing.Thick24 },
  section: { gap: Spacing.Tiny4 },
  subtitle: typeScale.labelSemiBoldSmall,
  description: typeScale.bodySmall,
})
