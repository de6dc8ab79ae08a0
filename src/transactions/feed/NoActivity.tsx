import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export default function NoActivity({ loading, error }: { loading: boolean; error?: Error }) {
  const { t } = useTranslation()
  if (error) {
    return (
      <View style={styles.block} testID="NoActivity/error">
        <Text style={styles.text}>{t('errorLoadingActivity.0')}</Text>
        <Text style={styles.text}>{t('errorLoadingActivity.1')}</Text>
      </View>
    )
  }
  return (
    <View style={styles.block}>
      <View style={styles.spinner}>
        {loading && <ActivityIndicator size="large" testID="NoActivity/loading" />}
      </View>
      <Text style={styles.text}>{t('noTransactionActivity')}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', padding: Spacing.Thick24 },
  // Keeps its room, so that the text doesn't jump with every poll.
  spinner: { height: Spacing.XLarge48 },
  text: { ...typeScale.bodyLarge, color: Colors.gray3, textAlign: 'center' },
})
