/*
 * Centres a large spinner vertically on a white view that fills the screen, with any children the
 * caller passes stacked below it. It holds no state, so the caller decides when it appears and
 * goes.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import ActivityIndicator from 'src/components/ActivityIndicator'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

/** A screen's whole content while a workflow runs. */
export default function Waiting({ testID, children }: { testID?: string; children?: ReactNode }) {
  return (
    <View style={styles.screen}>
      <ActivityIndicator size="large" testID={testID} />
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
