import type { ComponentType } from 'react'
import { StyleSheet, Text, View } from 'react-native'
import Touchable from 'src/components/Touchable'
import type { EarnActionName } from 'src/earn/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** One choice of a pool's sheet. */
export interface EarnAction {
  name: EarnActionName
  title: string
  details: string
  iconComponent: ComponentType<{ color: string }>
  onPress: () => void
}

export default function ActionCard({ action }: { action: EarnAction }) {
  const { name, title, details, iconComponent: Icon, onPress } = action
  return (
    <Touchable
      onPress={onPress}
      borderRadius={20}
      style={styles.card}
      testID={`Earn/ActionCard/${name}`}
    >
      <Icon color={Colors.black} />
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.details}>{details}</Text>
      </View>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Regular16,
    padding: Spacing.Regular16,
    backgroundColor: Colors.gray1,
  },
  texts: { flex: 1 },
  title: { ...typeScale.labelMedium, color: Colors.black },
  details: { ...typeScale.bodySmall, color: Colors.black },
})
