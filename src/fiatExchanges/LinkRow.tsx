import { StyleSheet, View } from 'react-native'
import ListItem from 'src/components/ListItem'
import Text from 'src/components/Text'
import LinkArrow from 'src/icons/LinkArrow'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

interface Props {
  title: string
  subtitle?: string
  onPress: () => void
  testID?: string
  contentTestID?: string
}

/** A row that leads out of the app. */
export default function LinkRow({ title, subtitle, onPress, testID, contentTestID }: Props) {
  return (
    <ListItem onPress={onPress} testID={testID}>
      <View style={styles.row} testID={contentTestID}>
        <Text style={styles.title}>{title}</Text>
        <LinkArrow />
      </View>
      {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
    </ListItem>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...typeScale.labelMedium, flexShrink: 1 },
  subtitle: { ...typeScale.bodySmall, color: Colors.gray4 },
})
