import { useState } from 'react'
import { Platform, StyleSheet, type TextStyle, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import Text from 'src/components/Text'
import { typeScale } from 'src/styles/fonts'
import { useOnMount } from 'src/utils/useOnMount'

interface Props {
  value: number | string
  typeScaleName?: keyof typeof typeScale
  /** In ms. */
  animationDuration?: number
  disableAnimation?: boolean
  testID?: string
}

const DIGITS = [...'0123456789']

/** A number whose digits roll into place. Those that stay when the value changes don't move. */
export default function NumberTicker({
  value,
  typeScaleName = 'displaySmall',
  animationDuration = 1300,
  disableAnimation = false,
  testID,
}: Props) {
  const style = typeScale[typeScaleName]
  const duration = disableAnimation ? 0 : animationDuration
  return (
    <View
      accessible
      // A browser reads the label of a picture, but not that of a plain box.
      accessibilityRole={Platform.OS === 'web' ? 'image' : 'text'}
      accessibilityLabel={String(value)}
      style={[styles.window, { height: style.lineHeight }]}
      testID={testID}
    >
      {[...String(value)].map((character, position) => {
        const key = `${character}-${position}`
        return DIGITS.includes(character) ? (
          <Column key={key} digit={Number(character)} duration={duration} style={style} />
        ) : (
          <Text key={key} allowFontScaling={false} style={style}>
            {character}
          </Text>
        )
      })}
    </View>
  )
}

interface ColumnProps {
  digit: number
  duration: number
  style: TextStyle & { lineHeight: number }
}

function Column({ digit, duration, style }: ColumnProps) {
  const { lineHeight } = style
  const [start] = useState(() => (duration > 0 ? Math.floor(Math.random() * DIGITS.length) : digit))
  const shown = useSharedValue(start)
  useOnMount(() => shown.set(withTiming(digit, { duration })))
  const shifted = useAnimatedStyle(() => ({
    transform: [{ translateY: -shown.get() * lineHeight }],
  }))
  return (
    <Animated.View aria-hidden style={shifted}>
      {DIGITS.map((text) => (
        <Text
          key={text}
          allowFontScaling={false}
          style={[style, styles.digit, { height: lineHeight }]}
        >
          {text}
        </Text>
      ))}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  window: { flexDirection: 'row', alignItems: 'flex-start', overflow: 'hidden' },
  digit: { textAlign: 'center' },
})
