import type BigNumber from 'bignumber.js'
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Text from 'src/components/Text'
import ArrowRightThick from 'src/icons/ArrowRightThick'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

export interface Amount {
  tokenId: string
  amount: BigNumber.Value
}

interface BothWaysProps extends Amount {
  /** The one that leads; the other follows in brackets. */
  first: 'token' | 'local'
  isBalance?: boolean
  style?: StyleProp<TextStyle>
  testID?: string
}

/** An amount in its token and in the local currency. */
export function BothWays({ first, style, testID, ...amount }: BothWaysProps) {
  return (
    <Text style={style} testID={testID}>
      <TokenDisplay {...amount} showLocalAmount={first === 'local'} />{' '}
      <Text style={styles.second}>
        (<TokenDisplay {...amount} showLocalAmount={first === 'token'} />)
      </Text>
    </Text>
  )
}

interface SwapLineProps {
  from: Amount
  to: Amount
  style?: StyleProp<TextStyle>
  testID?: string
}

export function SwapLine({ from, to, style, testID }: SwapLineProps) {
  return (
    <View style={styles.swap} testID={testID}>
      <TokenDisplay {...from} showLocalAmount={false} style={style} />
      <ArrowRightThick size={20} color={Colors.gray4} />
      <TokenDisplay {...to} showLocalAmount={false} style={style} />
    </View>
  )
}

const styles = StyleSheet.create({
  second: { color: Colors.gray4 },
  swap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: Spacing.Tiny4 },
})
