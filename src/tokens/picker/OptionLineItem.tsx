/*
 * Draws one row of a list of choices: an icon, a text and, when chosen, a checkmark. It keeps no
 * state, so the caller decides what is selected and what a press changes.
 */
import { Image } from 'expo-image'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import Checkmark from 'src/icons/Checkmark'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  onPress: () => void
  text: string
  /**
   * Without one, an empty view of the same size takes its place, so the texts of all rows stay
   * aligned.
   */
  iconUrl?: string
  isSelected: boolean
}

export default function OptionLineItem({ onPress, text, iconUrl, isSelected }: Props) {
  return (
    <Touchable
      onPress={onPress}
      accessibilityRole="checkbox"
      accessibilityState={{ checked: isSelected }}
      accessibilityLabel={text}
      style={styles.row}
      testID={`OptionLineItem/${text}`}
    >
      {iconUrl ? (
        <Image source={iconUrl} style={styles.icon} accessibilityLabel="" />
      ) : (
        <View style={styles.icon} />
      )}
      <Text style={styles.text}>{text}</Text>
      {isSelected && <Checkmark width={24} height={24} color={Colors.black} />}
    </Touchable>
  )
}

/**
 * The text takes all the width left over, which pushes the checkmark to the far edge.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Small12,
    minHeight: 60,
    paddingHorizontal: Spacing.Regular16,
    paddingVertical: Spacing.Smallest8, // between texts that take several lines
  },
  icon: { width: 32, height: 32, borderRadius: 16 },
  text: { ...typeScale.labelMedium, flex: 1 },
})
