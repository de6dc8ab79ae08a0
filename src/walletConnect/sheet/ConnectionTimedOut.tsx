import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import Button, { BtnTypes } from 'src/components/Button'
import Text from 'src/components/Text'
import { navigateBack } from 'src/navigator/NavigationService'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

export default function ConnectionTimedOut() {
  const { t } = useTranslation()
  return (
    <>
      <Text style={styles.title} accessibilityRole="header">
        {t('timeoutTitle')}
      </Text>
      <Text style={styles.subtitle}>{t('timeoutSubtitle')}</Text>
      <Button type={BtnTypes.SECONDARY} text={t('goBackButton')} onPress={navigateBack} />
    </>
  )
}

const styles = StyleSheet.create({
  title: { ...typeScale.titleSmall, color: Colors.black, textAlign: 'center' },
  subtitle: { ...typeScale.bodyMedium, color: Colors.gray4, textAlign: 'center' },
})
