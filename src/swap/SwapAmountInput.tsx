import type BigNumber from 'bignumber.js'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import AmountInput from 'src/components/AmountInput'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import Shimmer from 'src/components/Shimmer'
import Text from 'src/components/Text'
import type { TextInputHandle } from 'src/components/TextInput'
import TokenIcon from 'src/components/TokenIcon'
import Touchable from 'src/components/Touchable'
import DownArrowIcon from 'src/icons/DownArrowIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { iconHitslop, Spacing } from 'src/styles/styles'
import type { TokenInfo } from 'src/tokens/types'
import { NETWORK_NAMES } from 'src/web3/networkNames'

interface Props {
  token?: TokenInfo
  buttonPlaceholder: string
  onSelectToken: () => void
  /** Names the amount for screen readers. */
  label: string
  inputValue: string
  parsedInputValue: BigNumber
  onInputChange?: (digits: string) => void
  onPressMax?: () => void
  loading?: boolean
  editable?: boolean
  autoFocus?: boolean
  inputError?: boolean
  /** Of the frame. */
  borderRadius?: number
  style?: StyleProp<ViewStyle>
  testID: string
}

export default function SwapAmountInput({
  token,
  buttonPlaceholder,
  onSelectToken,
  label,
  inputValue,
  parsedInputValue,
  onInputChange,
  onPressMax,
  loading = false,
  editable = true,
  autoFocus,
  inputError,
  borderRadius = Spacing.Regular16,
  style,
  testID,
}: Props) {
  const { t } = useTranslation()
  const input = useRef<TextInputHandle>(null)
  return (
    <View style={[styles.frame, { borderRadius }, style]} testID={testID}>
      <Touchable
        onPress={onSelectToken}
        borderRadius={borderRadius}
        // While no token is chosen, the buttons of both sides would sound alike.
        accessibilityLabel={token ? undefined : `${label}: ${buttonPlaceholder}`}
        testID={`${testID}/Token`}
      >
        <View style={styles.row}>
          {token && <TokenIcon token={token} />}
          <View style={styles.grow}>
            <Text style={styles.symbol}>{token?.symbol ?? buttonPlaceholder}</Text>
            {token && (
              <Text style={styles.note}>
                {t('swapScreen.onNetwork', { networkName: NETWORK_NAMES[token.networkId] })}
              </Text>
            )}
          </View>
          <DownArrowIcon height={24} />
        </View>
      </Touchable>
      {token && (
        <AmountInput
          style={styles.amountRow}
          inputRef={input}
          inputValue={inputValue}
          onInputChange={onInputChange}
          decimals={token.decimals}
          editable={editable && !loading}
          autoFocus={autoFocus}
          showClearButton={false}
          inputStyle={[styles.amount, inputError && styles.wrong, loading && styles.hidden]}
          rightElement={loading && <Shimmer style={styles.shimmer} />}
          accessibilityLabel={label}
          testID={`${testID}/Input`}
        >
          {!loading && parsedInputValue.gt(0) && (
            <Text style={[styles.note, styles.localValue]}>
              <TokenDisplay
                amount={parsedInputValue}
                tokenId={token.tokenId}
                showApprox
                errorFallback={t('swapScreen.tokenUsdValueUnknown')}
                style={styles.note}
              />
            </Text>
          )}
          {onPressMax && (
            <Touchable
              onPress={() => {
                onPressMax()
                input.current?.blur()
              }}
              hitSlop={iconHitslop}
              testID={`${testID}/Max`}
            >
              <Text style={styles.max}>{t('max')}</Text>
            </Touchable>
          )}
        </AmountInput>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  frame: {
    backgroundColor: Colors.gray1,
    borderWidth: 1,
    borderColor: Colors.gray2,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.Smallest8,
    minHeight: 64,
    paddingHorizontal: Spacing.Regular16,
    paddingVertical: Spacing.Smallest8,
  },
  amountRow: {
    justifyContent: 'center',
    minHeight: 64,
    paddingHorizontal: Spacing.Regular16,
    paddingVertical: Spacing.Smallest8,
    borderTopWidth: 1,
    borderTopColor: Colors.gray2,
  },
  grow: { flex: 1 },
  symbol: typeScale.labelSemiBoldMedium,
  note: { ...typeScale.bodyXSmall, color: Colors.gray4 },
  amount: typeScale.titleSmall,
  wrong: { color: Colors.error },
  hidden: { opacity: 0 },
  shimmer: { marginVertical: Spacing.Small12 },
  localValue: { maxWidth: '100%', marginLeft: 'auto' },
  max: {
    ...typeScale.labelXXSmall,
    backgroundColor: Colors.gray2,
    borderRadius: Spacing.Tiny4,
    paddingHorizontal: Spacing.Smallest8,
    paddingVertical: Spacing.Tiny4,
  },
})
