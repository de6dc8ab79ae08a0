import { Image } from 'expo-image'
import { type ComponentProps, Fragment, isValidElement } from 'react'
import { StyleSheet, View } from 'react-native'
import Card from 'src/components/Card'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import type { CallToAction, SimpleAction } from 'src/home/notifications/types'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props extends Pick<SimpleAction, 'text' | 'icon' | 'callToActions'> {
  header?: string
  testID: string
  /** The card's place in its list, for its buttons. */
  index?: number
}

export default function SimpleMessagingCard({
  header,
  text,
  icon,
  callToActions,
  testID,
  index,
}: Props) {
  return (
    <MessagingCard testID={testID}>
      <View style={styles.content}>
        {!!header && <Text style={styles.header}>{header}</Text>}
        <Text style={styles.text} testID={`${testID}/Text`}>
          {text}
        </Text>
        <CallToActionsBar
          callToActions={callToActions}
          positionInNotificationList={index}
          testID={`${testID}/CallToActions`}
        />
      </View>
      {!!icon && (
        <View style={styles.icon}>
          {isValidElement(icon) ? (
            icon
          ) : (
            <Image
              source={icon}
              contentFit="contain"
              style={styles.picture}
              accessibilityLabel=""
              testID={`${testID}/Icon`}
            />
          )}
        </View>
      )}
    </MessagingCard>
  )
}

/** The frame. */
export function MessagingCard({ style, ...props }: ComponentProps<typeof Card>) {
  return <Card rounded shadow={null} style={[styles.card, style]} {...props} />
}

interface BarProps {
  callToActions: CallToAction[]
  positionInNotificationList?: number
  testID: string
}

export function CallToActionsBar({ callToActions, positionInNotificationList, testID }: BarProps) {
  return (
    <View style={styles.bar} testID={testID}>
      {callToActions.map(({ text, isSecondary, onPress }, place) =>
        typeof text === 'string' ? (
          <TextButton
            key={`${text} ${isSecondary}`}
            onPress={() => onPress({ index: positionInNotificationList })}
            style={[styles.action, isSecondary && styles.secondary]}
            testID={`${testID}/${text}/Button`}
          >
            {text}
          </TextButton>
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: an element has no name of its own
          <Fragment key={place}>{text}</Fragment>
        )
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  // With large texts the picture goes below them.
  card: {
    flexGrow: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'stretch',
    minHeight: 144,
    borderWidth: 1,
    borderColor: Colors.gray2,
  },
  content: { flexGrow: 1, flexBasis: textLength(120), gap: Spacing.Tiny4 },
  header: { ...typeScale.labelXSmall, color: Colors.gray4 },
  text: { ...typeScale.bodyLarge, flexGrow: 1, marginBottom: Spacing.Small12 },
  icon: {
    minWidth: 80,
    marginLeft: 'auto',
    paddingLeft: Spacing.Small12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { width: 80, height: 80 },
  bar: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: Spacing.Thick24,
    rowGap: Spacing.Regular16,
  },
  action: { ...typeScale.labelSemiBoldSmall, minWidth: 48, color: Colors.accent },
  secondary: { color: Colors.gray4 },
})
