import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

export default function DappsDisclaimer({ isDappListed }: { isDappListed: boolean }) {
  const { t } = useTranslation()
  return (
    <Text style={styles.text}>
      {t(isDappListed ? 'dappsDisclaimerSingleDapp' : 'dappsDisclaimerUnlistedDapp')}
    </Text>
  )
}

const styles = StyleSheet.create({
  text: { ...typeScale.bodyXSmall, color: Colors.gray4, textAlign: 'center' },
})
