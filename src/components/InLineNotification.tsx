/*
 * Draws a card with an icon, an optional title, a description and up to two text buttons. The
 * variant picks a pair of colours from looks: one for the card's background, the other for icon,
 * border and buttons. When the card appears, it hands its view to the function from
 * InSightContext, so that a screen that provides one can scroll to it. The limit on text size goes
 * to the texts and to the icon's box alike, so that they grow together.
 */
import { type ReactElement, type ReactNode, use, useRef } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { InSightContext } from 'src/components/InSightContext'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import AttentionIcon from 'src/icons/Attention'
import Warning from 'src/icons/Warning'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useOnMount } from 'src/utils/useOnMount'

/**
 * Info is 0, so compare variants instead of testing them for truth. A new one needs an entry in
 * looks.
 */
export enum NotificationVariant {
  Info,
  Success,
  Warning,
  Error,
}

export interface InLineNotificationProps {
  variant: NotificationVariant
  title?: string | null
  description: ReactNode
  /**
   * Shows only together with onPressCta; the second pair works the same way.
   */
  ctaLabel?: string | null
  onPressCta?: () => void
  ctaLabel2?: string | null
  onPressCta2?: () => void
  withBorder?: boolean
  hideIcon?: boolean
  /**
   * Replaces the variant's icon, but hideIcon hides this one too.
   */
  customIcon?: ReactElement
  style?: StyleProp<ViewStyle>
  testID?: string
  /** How many times their designed size its texts may get. */
  maxFontSizeMultiplier?: number
}

export function InLineNotification({
  variant,
  title,
  description,
  ctaLabel,
  onPressCta,
  ctaLabel2,
  onPressCta2,
  withBorder = false,
  hideIcon = false,
  customIcon,
  style,
  testID,
  maxFontSizeMultiplier,
}: InLineNotificationProps) {
  const card = useRef<View>(null)
  const bringInSight = use(InSightContext)
  // The ref is read inside the callback because it is still null while the card first renders.
  useOnMount(() => bringInSight(card.current))
  const { color, backgroundColor } = looks[variant]
  const icon =
    variant === NotificationVariant.Warning || variant === NotificationVariant.Error ? (
      <Warning color={color} />
    ) : (
      <AttentionIcon color={color} testId="InLineNotification/Icon" />
    )
  // The icon is centred on the first line of text, which is the description's when there is no
  // title, so its box takes that line's height.
  const firstLine = title ? typeScale.labelSmall : typeScale.bodyXSmall
  // Without a limit the spread adds nothing, and Text gets no such prop at all rather than an
  // undefined one.
  const textSize = maxFontSizeMultiplier && { maxFontSizeMultiplier }
  // Keeps the pairs that have both label and handler. If just the second is complete, one button
  // shows; if neither is, the row goes, and its top margin with it. The labels become keys, so the
  // two must differ.
  const callsToAction = [
    { label: ctaLabel, onPress: onPressCta },
    { label: ctaLabel2, onPress: onPressCta2 },
  ].filter(({ label, onPress }) => label && onPress)

  // The border's colour is the variant's with 80 added as alpha, 128 of 255 or about half. That
  // needs the colours in looks to be written as six hex digits.
  return (
    <View
      ref={card}
      testID={testID}
      style={[
        styles.card,
        { backgroundColor },
        withBorder && { borderWidth: 1, borderColor: `${color}80` },
        style,
      ]}
    >
      <View style={styles.row}>
        {!hideIcon && (
          <View
            style={[
              styles.icon,
              { minHeight: textLength(firstLine.lineHeight, maxFontSizeMultiplier) },
            ]}
          >
            {customIcon ?? icon}
          </View>
        )}
        <View style={styles.texts}>
          {!!title && (
            <Text {...textSize} style={styles.title}>
              {title}
            </Text>
          )}
          <Text {...textSize} style={styles.description}>
            {description}
          </Text>
        </View>
      </View>
      {callsToAction.length > 0 && (
        <View style={styles.callsToAction}>
          {callsToAction.map(({ label, onPress }) => (
            <Touchable key={label} onPress={onPress} hitSlop={ctaHitSlop} borderless>
              <Text {...textSize} style={[typeScale.labelSemiBoldSmall, { color }]}>
                {label}
              </Text>
            </Touchable>
          ))}
        </View>
      )}
    </View>
  )
}

export default InLineNotification

/**
 * Read when a card renders, by which time the module has run, so it can stand below the component.
 */
const looks = {
  [NotificationVariant.Info]: { color: Colors.black, backgroundColor: Colors.gray1 },
  [NotificationVariant.Success]: {
    color: Colors.successDark,
    backgroundColor: Colors.successLight,
  },
  [NotificationVariant.Warning]: {
    color: Colors.warningDark,
    backgroundColor: Colors.warningLight,
  },
  [NotificationVariant.Error]: { color: Colors.errorDark, backgroundColor: Colors.errorLight },
}

// Wide enough for a finger, but two neighbours 8 points apart don't overlap.
const ctaHitSlop = { top: 12, right: 4, bottom: 12, left: 4 }

/**
 * The calls to action keep to the right and wrap, so that two long labels end up on separate
 * lines.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16, padding: Spacing.Regular16 },
  row: { flexDirection: 'row', gap: Spacing.Smallest8 },
  // In the middle of the first line, however large the text is.
  icon: { justifyContent: 'center', alignSelf: 'flex-start' },
  texts: { flex: 1 },
  title: { ...typeScale.labelSmall, marginBottom: Spacing.Tiny4 },
  description: typeScale.bodyXSmall,
  callsToAction: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: textLength(Spacing.Smallest8) as number, // wider than the blanks of large texts
    marginTop: Spacing.Smallest8,
  },
})
