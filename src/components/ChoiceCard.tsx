import type { ComponentType } from 'react'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export interface Choice {
  title: string
  details: string
  iconComponent: ComponentType<{ color: string }>
  onPress: () => void
}

/** One of the ways on that a sheet offers. */
export default function ChoiceCard(props: Choice & { testID: string }) {
  const { title, details, iconComponent: Icon, onPress, testID } = props
  return (
    <Touchable onPress={onPress} borderRadius={20} style={styles.card} testID={testID}>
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
  title: typeScale.labelMedium,
  details: typeScale.bodySmall,
})
