/*
 * Lays out the digits, a delete key and an optional biometry key, and reports presses through
 * callbacks. It keeps no digits itself, so the caller decides what a press does to the PIN. The
 * biometry key reads its kind from the store to choose its icon and label.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { supportedBiometryTypeSelector } from 'src/app/selectors'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import Backspace from 'src/icons/Backspace'
import BiometryIcon from 'src/pincode/BiometryIcon'
import { useBiometryName } from 'src/pincode/useBiometryName'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  onDigitPress: (digit: number) => void
  onBackspacePress: () => void
  /**
   * Without it, an empty view of the same width takes the place of the key, so that 0 stays in the
   * middle.
   */
  onBiometryPress?: () => void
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

/**
 * While the store names no type the key has no icon, yet it can still be pressed.
 */
function BiometryButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  const type = useSelector(supportedBiometryTypeSelector)
  const biometryType = useBiometryName()
  return (
    <Touchable
      borderless
      testID="Biometry"
      accessibilityLabel={t('useBiometryType', { biometryType })}
      onPress={onPress}
      style={styles.key}
    >
      {type && <BiometryIcon type={type} color={Colors.black} />}
    </Touchable>
  )
}

export default function NumberKeypad({ onDigitPress, onBackspacePress, onBiometryPress }: Props) {
  const { t } = useTranslation()
  // The window alone decides: keys that made way for a text would move under the finger.
  const height = Math.min(Math.max(0.4 * useWindowDimensions().height, 208), 304)
  return (
    <View style={[styles.keypad, { height }]}>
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
        {onBiometryPress ? (
          <BiometryButton onPress={onBiometryPress} />
        ) : (
          <View style={styles.key} />
        )}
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

/**
 * The four rows share the height equally, 52 each at 208 and 76 at 304. Keys have a fixed width,
 * so the spare width goes around them.
 */
const styles = StyleSheet.create({
  keypad: { paddingHorizontal: Spacing.Small12 },
  row: { flex: 1, flexDirection: 'row', justifyContent: 'space-around' },
  key: { width: 64, alignItems: 'center', justifyContent: 'center' },
  digit: { ...typeScale.labelMedium, fontSize: 22, lineHeight: 28 },
})
