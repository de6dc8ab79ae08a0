import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

/** A screen's whole content while a workflow runs. */
export default function Waiting({ testID, children }: { testID?: string; children?: ReactNode }) {
  const { t } = useTranslation()
  return (
    <View style={styles.screen}>
      <ActivityIndicator
        size="large"
        color={Colors.accent}
        accessibilityLabel={t('loading')}
        testID={testID}
      />
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    justifyContent: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Thick24,
    backgroundColor: Colors.white,
  },
})
