import { memo, type ReactElement, useEffect, useRef } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { vibrateInformative } from 'src/platform/haptics'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export enum BtnTypes {
  PRIMARY = 'Primary',
  SECONDARY = 'Secondary',
  TERTIARY = 'Tertiary',
}

export enum BtnSizes {
  SMALL = 'small',
  MEDIUM = 'medium',
  FULL = 'full',
}

export enum TextSizes {
  SMALL = 'small',
  MEDIUM = 'medium',
}

export interface ButtonProps {
  text: string | ReactElement
  onPress: () => void
  type?: BtnTypes
  size?: BtnSizes
  textSize?: TextSizes
  disabled?: boolean
  /** A spinner in place of the label. Presses still count: set `disabled` too where they must not. */
  showLoading?: boolean
  loadingColor?: string
  icon?: ReactElement
  iconPositionLeft?: boolean
  iconMargin?: number
  style?: StyleProp<ViewStyle>
  touchableStyle?: StyleProp<ViewStyle>
  testID?: string
  accessibilityLabel?: string
}

export default memo(function Button({
  text,
  onPress,
  type = BtnTypes.PRIMARY,
  size,
  textSize = TextSizes.MEDIUM,
  disabled = false,
  showLoading = false,
  loadingColor,
  icon,
  iconPositionLeft = true,
  iconMargin = Spacing.Tiny4,
  style,
  touchableStyle,
  testID,
  accessibilityLabel,
}: ButtonProps) {
  // A fast second tap is dropped although the first one caused a redraw, with another `onPress` or look.
  const lastPress = useRef(Number.NEGATIVE_INFINITY)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a button that was disabled starts afresh
  useEffect(() => {
    lastPress.current = Number.NEGATIVE_INFINITY
  }, [disabled])
  const press = () => {
    const now = performance.now()
    const isInBurst = now - lastPress.current < BURST_MS
    lastPress.current = now
    if (isInBurst) return
    if (type === BtnTypes.PRIMARY) vibrateInformative()
    onPress()
  }

  const { color, opacity, ...look } = looks[type]
  return (
    <View style={[size !== BtnSizes.FULL && styles.row, style]}>
      <Touchable
        onPress={press}
        disabled={disabled}
        hitSlop={size === BtnSizes.SMALL ? smallHitSlop : undefined}
        borderRadius={PILL}
        style={[
          styles.pill,
          size === BtnSizes.SMALL && styles.small,
          size !== BtnSizes.FULL && styles.minWidth,
          look,
          disabled && { opacity },
          touchableStyle,
        ]}
        accessibilityState={{ disabled, busy: showLoading }}
        accessibilityLabel={accessibilityLabel ?? (typeof text === 'string' ? text : undefined)}
        testID={testID}
      >
        {showLoading ? (
          <ActivityIndicator color={loadingColor ?? color} testID="Button/Loading" />
        ) : (
          <View style={[styles.content, !iconPositionLeft && styles.iconLast]}>
            {icon}
            <Text
              allowFontScaling={false}
              accessibilityLabel={accessibilityLabel}
              style={[
                textSize === TextSizes.SMALL
                  ? typeScale.labelSemiBoldSmall
                  : typeScale.labelSemiBoldMedium,
                styles.label,
                { color },
                !!icon &&
                  (iconPositionLeft ? { marginLeft: iconMargin } : { marginRight: iconMargin }),
              ]}
            >
              {text}
            </Text>
          </View>
        )}
      </Touchable>
    </View>
  )
})

/** A press that follows the one before it sooner than this is dropped. */
const BURST_MS = 300

const PILL = 100
const smallHitSlop = { top: 3, bottom: 3 }

const looks: Record<BtnTypes, ViewStyle & { color: string; opacity: number }> = {
  [BtnTypes.PRIMARY]: { color: Colors.white, backgroundColor: Colors.primary, opacity: 0.25 },
  [BtnTypes.SECONDARY]: {
    color: Colors.black,
    backgroundColor: Colors.gray1,
    borderWidth: 1,
    borderColor: Colors.gray2,
    opacity: 0.5,
  },
  [BtnTypes.TERTIARY]: {
    color: Colors.black,
    backgroundColor: Colors.white,
    borderWidth: 1,
    borderColor: Colors.gray2,
    opacity: 0.5,
  },
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  // At least, so that a long label has room for a second line.
  pill: {
    minHeight: 48,
    paddingVertical: Spacing.Tiny4,
    paddingHorizontal: Spacing.Thick24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  small: { minHeight: 40 },
  minWidth: { minWidth: 120 },
  content: { flexDirection: 'row', alignItems: 'center' },
  iconLast: { flexDirection: 'row-reverse' },
  label: { textAlign: 'center', flexShrink: 1 } satisfies TextStyle,
})
