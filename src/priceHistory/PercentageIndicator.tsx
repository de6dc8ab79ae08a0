/*
 * Shows the relative change between two values as an icon and a percentage in one color, with an
 * optional suffix. The direction picks icon, color, test id and spoken sign together, so they
 * can't disagree.
 */
import type { BigNumber } from 'bignumber.js'
import type { ComponentType } from 'react'
import { type ColorValue, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'
import Text from 'src/components/Text'
import DataDown from 'src/icons/DataDown'
import DataUp from 'src/icons/DataUp'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

type Icon = ComponentType<{ color?: ColorValue; testID?: string }>

interface Props {
  currentValue: BigNumber
  comparedValue: BigNumber
  testID?: string
  percentageTextStyle?: StyleProp<TextStyle>
  suffixText?: string
  suffixTextStyle?: StyleProp<TextStyle>
  UpIcon?: Icon
  DownIcon?: Icon
  /**
   * Has no default, so an unchanged value shows without an icon unless one is passed.
   */
  NoChangeIcon?: Icon
}

/** How much a value has risen or fallen. Draws nothing when there is no value to compare with. */
export default function PercentageIndicator({
  currentValue,
  comparedValue,
  testID = 'PercentageIndicator',
  percentageTextStyle = typeScale.bodySmall,
  suffixText,
  suffixTextStyle = typeScale.bodySmall,
  UpIcon = DataUp,
  DownIcon = DataDown,
  NoChangeIcon,
}: Props) {
  // 110 against 100 gives 1.1, then 110, then 10 percent.
  const change = currentValue.div(comparedValue).times(100).minus(100)
  // Dividing by zero gives Infinity, or NaN for zero by zero; neither can be shown.
  if (!change.isFinite()) return null

  const looks = {
    up: { Icon: UpIcon, color: Colors.accent, id: 'UpIndicator', sign: '+' },
    down: { Icon: DownIcon, color: Colors.error, id: 'DownIndicator', sign: '-' },
    same: { Icon: NoChangeIcon, color: Colors.gray3, id: 'NoChangeIndicator', sign: '' },
  }
  // Decided before rounding, so a rise of 0.001 percent still points up beside "0.00%".
  const { Icon, color, id, sign } = looks[change.gt(0) ? 'up' : change.lt(0) ? 'down' : 'same']
  // The visible text has no sign, as icon and color tell the direction; screen readers get the
  // sign through the label.
  const percentage = `${change.abs().toFormat(2)}%`
  return (
    <View style={styles.row} testID={testID}>
      {Icon && <Icon color={color} testID={`${testID}:${id}`} />}
      <Text style={[percentageTextStyle, { color }]} accessibilityLabel={sign + percentage}>
        {percentage}
      </Text>
      {!!suffixText && <Text style={[suffixTextStyle, { color }]}>{suffixText}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.Tiny4 },
})
