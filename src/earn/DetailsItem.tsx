import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import CircledIcon from 'src/icons/CircledIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  icon: ReactElement
  title: string
  subtitle: string
  footnote?: string
}

/** One point of an explanation. */
export default function DetailsItem({ icon, title, subtitle, footnote }: Props) {
  return (
    <View style={styles.item}>
      <CircledIcon radius={32} backgroundColor={Colors.gray1} borderColor={Colors.gray2}>
        {icon}
      </CircledIcon>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.subtitle}>{subtitle}</Text>
        {!!footnote && <Text style={styles.footnote}>{footnote}</Text>}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row', gap: Spacing.Regular16 },
  texts: { flex: 1 },
  title: typeScale.labelSemiBoldMedium,
  subtitle: typeScale.bodySmall,
  footnote: { ...typeScale.bodyXSmall, marginTop: Spacing.Smallest8 },
})
