import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import Backspace from 'src/icons/Backspace'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  onDigitPress: (digit: number) => void
  onBackspacePress: () => void
}

export function DigitButton({
  digit,
  onDigitPress,
}: {
  digit: number
  onDigitPress: (digit: number) => void
}) {
  return (
    <Touchable
      borderless
      testID={`digit${digit}`}
      onPress={() => onDigitPress(digit)}
      style={styles.key}
    >
      <Text allowFontScaling={false} style={styles.digit}>
        {digit}
      </Text>
    </Touchable>
  )
}

export default function NumberKeypad({ onDigitPress, onBackspacePress }: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.keypad}>
      {[
        [1, 2, 3],
        [4, 5, 6],
        [7, 8, 9],
      ].map((digits) => (
        <View key={digits[0]} style={styles.row}>
          {digits.map((digit) => (
            <DigitButton key={digit} digit={digit} onDigitPress={onDigitPress} />
          ))}
        </View>
      ))}
      <View style={styles.row}>
        <View style={styles.key} />
        <DigitButton digit={0} onDigitPress={onDigitPress} />
        <Touchable
          borderless
          testID="Backspace"
          accessibilityLabel={t('delete')}
          onPress={onBackspacePress}
          style={styles.key}
        >
          <Backspace />
        </Touchable>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  // On a low window the keys come closer to each other, before the texts above have to scroll.
  keypad: { paddingHorizontal: Spacing.Small12, height: 304, flexShrink: 1000, minHeight: 208 },
  row: { flex: 1, flexDirection: 'row', justifyContent: 'space-around' },
  key: { width: 64, alignItems: 'center', justifyContent: 'center' },
  digit: { ...typeScale.labelMedium, fontSize: 22, lineHeight: 28 },
})
