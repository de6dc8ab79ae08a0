import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'
import { Keyboard, Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import Text from 'src/components/Text'
import NumberKeypad from 'src/pincode/NumberKeypad'
import PincodeDisplay from 'src/pincode/PincodeDisplay'
import { PIN_LENGTH } from 'src/pincode/pinRules'
import { takeKeys } from 'src/platform/takeKeys'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { readable, Spacing } from 'src/styles/styles'

interface Props {
  title?: string
  subtitle?: string
  errorText?: string | null
  maxLength?: number
  /** The digits typed so far. */
  pin: string
  onChangePin: (pin: string) => void
  onCompletePin: (pin: string) => void
  onBiometryPress?: () => void
}

/** Where a PIN is typed. The caller keeps it. */
export default function Pincode({
  title,
  subtitle,
  errorText,
  maxLength = PIN_LENGTH,
  pin,
  onChangePin,
  onCompletePin,
  onBiometryPress,
}: Props) {
  const pad = useRef<View>(null)
  const { width, height } = useWindowDimensions()
  const isLow = height < LOW_WINDOW
  const isSideBySide = isLow && width > height

  // Before the pad shows, since digits can be typed at once.
  useLayoutEffect(() => {
    Keyboard.dismiss()
    return takeKeys(pad.current)
  }, [])

  const complete = useEffectEvent(onCompletePin)
  useEffect(() => {
    if (pin.length !== maxLength) return
    // The last digit is drawn before the PIN is used.
    const frame = requestAnimationFrame(() => complete(pin))
    return () => cancelAnimationFrame(frame)
  }, [pin, maxLength])

  const addDigit = (digit: number | string) => {
    if (pin.length < maxLength) onChangePin(`${pin}${digit}`)
  }
  const removeDigit = () => onChangePin(pin.slice(0, -1))

  const keyboard = Platform.OS === 'web' && {
    tabIndex: -1 as const,
    onKeyDown: ({ key }: { key: string }) => {
      if (/^[0-9]$/.test(key)) addDigit(key)
      if (key === 'Backspace') removeDigit()
    },
  }

  const keypad = (
    <NumberKeypad
      onDigitPress={addDigit}
      onBackspacePress={removeDigit}
      onBiometryPress={onBiometryPress}
    />
  )
  return (
    <View ref={pad} style={[styles.pad, isSideBySide ? styles.sideBySide : readable]} {...keyboard}>
      <View style={[styles.content, isSideBySide && styles.half]}>
        {/* Long texts scroll, so that the digits and what is wrong with them always show. */}
        <ScrollView style={styles.texts} alwaysBounceVertical={false} tabIndex={0}>
          {!!title && (
            <Text
              style={[styles.title, isLow ? styles.lowGap : styles.gap]}
              accessibilityRole="header"
            >
              {title}
            </Text>
          )}
          {!!subtitle && (
            <Text
              style={title ? styles.subtitle : styles.title}
              accessibilityRole={title ? undefined : 'header'}
              // A low window has no room for two texts that grow.
              allowFontScaling={!(title && isLow)}
            >
              {subtitle}
            </Text>
          )}
        </ScrollView>
        <View style={[styles.display, isLow && styles.lowDisplay]}>
          <PincodeDisplay pin={pin} maxLength={maxLength} />
        </View>
        <Text style={[styles.error, isLow && styles.lowGap]} accessibilityLiveRegion="assertive">
          {errorText || ' ' /* the line keeps its place */}
        </Text>
      </View>
      {isSideBySide ? (
        <View style={styles.half}>{keypad}</View>
      ) : (
        <>
          <View style={styles.space} />
          {keypad}
        </>
      )}
    </View>
  )
}

const LOW_WINDOW = 700

const styles = StyleSheet.create({
  pad: { flex: 1, outlineStyle: 'none' as 'solid' }, // it has the focus, but is no control
  content: {
    flexGrow: 1,
    flexShrink: 1,
    justifyContent: 'center',
    marginHorizontal: Spacing.Thick24,
  },
  texts: { flexGrow: 0, flexShrink: 1 },
  title: {
    ...typeScale.titleMedium,
    color: Colors.black,
    textAlign: 'center',
  },
  subtitle: { ...typeScale.bodyMedium, color: Colors.black, textAlign: 'center' },
  display: { marginVertical: Spacing.XLarge48, paddingHorizontal: '15%' },
  lowDisplay: { marginVertical: Spacing.Small12 },
  gap: { marginBottom: Spacing.Regular16 },
  lowGap: { marginBottom: Spacing.Tiny4 },
  error: {
    ...typeScale.labelMedium,
    flexShrink: 0,
    color: Colors.error,
    textAlign: 'center',
    marginBottom: Spacing.Thick24,
  },
  space: { flex: 1 },
  // A phone on its side has no room for the texts above the keys.
  sideBySide: { flexDirection: 'row' },
  half: { flex: 1 },
})
