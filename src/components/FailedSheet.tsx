/*
 * Draws a translated heading, a sentence and a full-size dismiss button in a bottom sheet's scroll
 * view. The button does no more than call onClose, so the owner has to take the sheet away.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import BottomSheetScrollView from 'src/components/BottomSheetScrollView'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import Text from 'src/components/Text'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** In the place of a sheet's content that can't be drawn. */
export default function FailedSheet({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation()
  return (
    <BottomSheetScrollView containerStyle={styles.content}>
      <Text style={styles.title} accessibilityRole="header">
        {t('oops')}
      </Text>
      <Text style={styles.text}>{t('somethingWrong')}</Text>
      <Button
        type={BtnTypes.SECONDARY}
        size={BtnSizes.FULL}
        text={t('dismiss')}
        onPress={onClose}
        testID="FailedSheet/Dismiss"
      />
    </BottomSheetScrollView>
  )
}

/**
 * Title and text are bare type styles without margins: the gap is what keeps the children apart.
 */
const styles = StyleSheet.create({
  content: { gap: Spacing.Regular16 },
  title: typeScale.titleSmall,
  text: typeScale.bodySmall,
})
