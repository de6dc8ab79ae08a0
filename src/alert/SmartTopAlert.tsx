import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { Platform, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { scheduleOnRN } from 'react-native-worklets'
import SmallButton from 'src/alert/SmallButton'
import { type Alert, AlertTypes } from 'src/alert/types'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import ErrorIcon from 'src/icons/Error'
import { vibrateError, vibrateInformative } from 'src/platform/haptics'
import { Colors } from 'src/styles/colors'
import { MESSAGE_SCALE, typeScale } from 'src/styles/fonts'

interface Props {
  /** Each object is an alert of its own, also one with the same texts as the last. */
  alert: Alert | null
  onPress: (alert: Alert) => void
}

/** Above the screen, however high the band will be. */
const OUT_OF_SIGHT = -500
/** The navigator's. */
const HEADER_HEIGHT = Platform.OS === 'ios' ? 44 : 64
const SLIDE_IN_MS = 200
const SLIDE_OUT_MS = 150

const limit = { maxFontSizeMultiplier: MESSAGE_SCALE }

/** A band that slides down from the top edge. Toasts only get their haptic feedback here. */
export default function SmartTopAlert({ alert, onPress }: Props) {
  const insets = useSafeAreaInsets()
  const band = useRef<View>(null)
  const offset = useSharedValue(OUT_OF_SIGHT)
  // Lags behind `alert` while the band slides away.
  const [drawn, setDrawn] = useState<Alert | null>(null)

  const hide = useEffectEvent(() => {
    // A newer alert may have come while this one slid away.
    const drop = () => setDrawn((current) => (current === drawn ? null : current))
    if (!band.current) {
      drop()
      return
    }
    band.current.measure((_x, _y, _width, height) => {
      offset.set(
        withTiming(-height, { duration: SLIDE_OUT_MS }, (finished) => {
          if (finished) {
            scheduleOnRN(drop)
          }
        })
      )
    })
  })

  useEffect(() => {
    if (!alert) {
      hide()
      return
    }
    offset.set(OUT_OF_SIGHT) // until the new band is measured
    setDrawn(alert)
    if (alert.type === AlertTypes.ERROR) {
      vibrateError()
    } else {
      vibrateInformative()
    }
  }, [alert, offset])

  useEffect(() => {
    if (!drawn) {
      return
    }
    let timer: ReturnType<typeof setTimeout> | undefined
    const frame = requestAnimationFrame(() => {
      band.current?.measure((_x, _y, _width, height) => {
        offset.set(-height)
        offset.set(withTiming(0, { duration: SLIDE_IN_MS }))
      })
      if (drawn.dismissAfter) {
        timer = setTimeout(hide, drawn.dismissAfter)
      }
    })
    return () => {
      cancelAnimationFrame(frame)
      clearTimeout(timer)
    }
  }, [drawn, offset])

  const slide = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }))

  if (!drawn || drawn.type === AlertTypes.TOAST) {
    return null
  }
  const isError = drawn.type === AlertTypes.ERROR
  const press = () => onPress(drawn)
  return (
    <View style={styles.layer}>
      <Animated.View style={slide} ref={band} accessibilityLiveRegion="assertive" role="alert">
        <Touchable
          onPress={press}
          accessible={!drawn.buttonMessage}
          testID="SmartTopAlert"
          style={[
            styles.band,
            {
              backgroundColor: isError ? Colors.error : Colors.infoDark,
              paddingTop: insets.top + 10,
              minHeight: insets.top + HEADER_HEIGHT, // or half a line of the header would show below
            },
            !!drawn.buttonMessage && styles.stacked,
          ]}
        >
          {isError && <ErrorIcon style={styles.icon} />}
          <Text {...limit} style={[styles.text, isError && styles.errorText]}>
            {!!drawn.title && <Text {...limit} style={styles.title}>{` ${drawn.title} `}</Text>}
            {drawn.message}
          </Text>
          {!!drawn.buttonMessage && (
            <SmallButton
              onPress={press}
              text={drawn.buttonMessage}
              style={styles.button}
              textStyle={styles.buttonText}
            />
          )}
        </Touchable>
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  layer: { overflow: 'hidden' },
  band: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 25,
    paddingBottom: 10,
  },
  stacked: { flexDirection: 'column' },
  icon: { marginRight: 10 },
  text: {
    ...typeScale.bodySmall,
    lineHeight: undefined,
    color: Colors.white,
    textAlign: 'center',
    flexShrink: 1,
  },
  errorText: { ...typeScale.labelSmall, lineHeight: undefined },
  title: { ...typeScale.labelSmall, lineHeight: undefined },
  button: { marginTop: 8, alignSelf: 'center', borderColor: Colors.white },
  buttonText: { color: Colors.white },
})
