import { useLayoutEffect, useRef, useState } from 'react'
import { LayoutAnimation, StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { PIN_LENGTH } from 'src/pincode/pinRules'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

const DIGIT_SHOWN_MS = 2000
const HIDING_MS = 150

interface Props {
  pin: string
  maxLength?: number
}

/** A dot for every digit. The newest digit shows in clear for a moment. */
export default function PincodeDisplay({ pin, maxLength = PIN_LENGTH }: Props) {
  const [clearIndex, setClearIndex] = useState(-1)
  const previousPin = useRef(pin)

  // Before the next frame is drawn, or the new digit would flash up as a dot.
  useLayoutEffect(() => {
    const wasShortened = pin.length < previousPin.current.length
    previousPin.current = pin
    if (wasShortened) {
      LayoutAnimation.configureNext({
        ...LayoutAnimation.Presets.easeInEaseOut,
        duration: HIDING_MS,
      })
      setClearIndex(-1)
      return
    }
    setClearIndex(pin.length - 1)
    const timer = setTimeout(() => {
      LayoutAnimation.easeInEaseOut()
      setClearIndex(-1)
    }, DIGIT_SHOWN_MS)
    return () => clearTimeout(timer)
  }, [pin])

  return (
    <View
      testID="PincodeDisplay"
      style={styles.row}
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel="PIN"
      aria-valuemin={0}
      aria-valuemax={maxLength}
      aria-valuenow={pin.length}
    >
      {[...Array(maxLength).keys()].map((index) => (
        <View key={index} style={styles.cell}>
          {index === clearIndex ? (
            <Text allowFontScaling={false} style={styles.digit}>
              {pin[index]}
            </Text>
          ) : (
            <View style={[styles.dot, index < pin.length && styles.filled]} />
          )}
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  cell: {
    flex: 1,
    height: typeScale.titleMedium.lineHeight,
    alignItems: 'center',
    justifyContent: 'center',
  },
  digit: typeScale.titleMedium,
  dot: { width: 8, height: 8, borderRadius: 4, borderWidth: 1, borderColor: Colors.black },
  filled: { backgroundColor: Colors.black },
})
