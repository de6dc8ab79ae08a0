/*
 * Shows an amount of one token twice, first in the token itself and below it in the user's
 * currency, with the token's icon to the right. It only displays what it is given, and callers can
 * add a label above and more content below.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Text from 'src/components/Text'
import TokenIcon, { IconSize } from 'src/components/TokenIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { TokenInfo } from 'src/tokens/types'

interface Props {
  token: TokenInfo
  /** In whole tokens; its sign doesn't show. */
  amount: string
  /**
   * Left out when undefined or empty, so that no blank line and gap appear above the amounts.
   */
  label?: string
  /** Below the amounts. */
  children?: ReactNode
}

/** What a link holds, in its token and in the user's currency. */
export default function AmountCard({ token, amount, label, children }: Props) {
  // Shared by both displays, so they can't differ in amount or token. They differ only in
  // showLocalAmount, which the first turns off.
  const shown = { amount, tokenId: token.tokenId, hideSign: true }
  return (
    <View style={styles.card}>
      {!!label && <Text style={styles.small}>{label}</Text>}
      <View style={styles.row}>
        <View style={styles.amounts}>
          <TokenDisplay {...shown} showLocalAmount={false} style={styles.amount} />
          <TokenDisplay {...shown} style={styles.small} />
        </View>
        <TokenIcon token={token} size={IconSize.LARGE} />
      </View>
      {children}
    </View>
  )
}

/**
 * The amounts take all the width that the icon leaves, which keeps the icon at the right edge
 * however short the number is.
 */
const styles = StyleSheet.create({
  card: {
    gap: Spacing.Regular16,
    padding: Spacing.Regular16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: Colors.gray2,
    backgroundColor: Colors.gray1,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  amounts: { flex: 1, gap: Spacing.Tiny4 },
  amount: { ...typeScale.titleLarge, color: Colors.black },
  small: { ...typeScale.labelSmall, color: Colors.gray4 },
})
