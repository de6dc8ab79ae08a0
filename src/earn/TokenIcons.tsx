import { StyleSheet, View } from 'react-native'
import TokenIcon, { IconSize } from 'src/components/TokenIcon'
import { Spacing } from 'src/styles/styles'
import type { TokenInfo } from 'src/tokens/types'

interface Props {
  tokensInfo: TokenInfo[]
  size?: IconSize
  showNetworkIcon?: boolean
  /** How far each icon lies under the one before it, in points. */
  overlap?: number
}

/** A decoration: the tokens are named beside it. */
export default function TokenIcons({
  tokensInfo,
  size = IconSize.MEDIUM,
  showNetworkIcon = true,
  overlap = Spacing.Regular16,
}: Props) {
  return (
    <View style={styles.row} aria-hidden>
      {tokensInfo.map((token, index) => (
        <TokenIcon
          // biome-ignore lint/suspicious/noArrayIndexKey: a pool may name a token twice
          key={index}
          token={token}
          size={size}
          showNetworkIcon={showNetworkIcon}
          viewStyle={{ marginLeft: index ? -overlap : 0, zIndex: -index }}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } })
