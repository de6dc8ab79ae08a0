import { useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import Text from 'src/components/Text'
import { typeScale } from 'src/styles/fonts'
import { useOnMount } from 'src/utils/useOnMount'

interface Props {
  value: number | string
  disableAnimation: boolean
  testID: string
}

/** In ms. */
const DURATION = 1300
const textStyle = typeScale.displaySmall
const { lineHeight } = textStyle
const DIGITS = [...'0123456789']

/** A number whose digits roll into place. Those that stay when the value changes don't move. */
export default function NumberTicker({ value, disableAnimation, testID }: Props) {
  return (
    <View
      accessible
      // A browser reads the label of a picture, but not that of a plain box.
      accessibilityRole={Platform.OS === 'web' ? 'image' : 'text'}
      accessibilityLabel={String(value)}
      style={styles.window}
      testID={testID}
    >
      {[...String(value)].map((character, position) => {
        const key = `${character}-${position}`
        return DIGITS.includes(character) ? (
          <Column key={key} digit={Number(character)} duration={disableAnimation ? 0 : DURATION} />
        ) : (
          <Text key={key} allowFontScaling={false} style={textStyle}>
            {character}
          </Text>
        )
      })}
    </View>
  )
}

function Column({ digit, duration }: { digit: number; duration: number }) {
  const [start] = useState(() => (duration > 0 ? Math.floor(Math.random() * DIGITS.length) : digit))
  const shown = useSharedValue(start)
  useOnMount(() => shown.set(withTiming(digit, { duration })))
  const shifted = useAnimatedStyle(() => ({
    transform: [{ translateY: -shown.get() * lineHeight }],
  }))
  return (
    <Animated.View aria-hidden style={shifted}>
      {DIGITS.map((text) => (
        <Text key={text} allowFontScaling={false} style={styles.digit}>
          {text}
        </Text>
      ))}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  window: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    height: lineHeight,
    overflow: 'hidden',
  },
  digit: { ...textStyle, height: lineHeight, textAlign: 'center' },
})
