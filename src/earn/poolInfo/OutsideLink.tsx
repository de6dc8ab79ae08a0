import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import OpenLinkIcon from 'src/icons/OpenLinkIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { navigateToURI } from 'src/utils/linking'

interface Props {
  text: string
  url: string
  onOpen?: () => void
}

/** A line that leads to a page of the pool's provider, outside the app. */
export default function OutsideLink({ text, url, onOpen }: Props) {
  const open = () => {
    onOpen?.()
    navigateToURI(url)
  }
  return (
    <Touchable onPress={open} accessibilityRole="link" style={styles.row}>
      <Text style={styles.text}>{text}</Text>
      <View>
        <OpenLinkIcon size={16} color={Colors.black} />
      </View>
    </Touchable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Tiny4,
    minHeight: 44,
  },
  text: { ...typeScale.labelSemiBoldSmall, textAlign: 'center', flexShrink: 1 },
})
