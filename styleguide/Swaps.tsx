import BigNumber from 'bignumber.js'
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import LineItemRow from 'src/components/LineItemRow'
import DetailsItem from 'src/earn/DetailsItem'
import LabelWithInfo from 'src/earn/LabelWithInfo'
import EarnCoins from 'src/icons/EarnCoins'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import FeeAmount from 'src/swap/FeeAmount'
import SwapAmountInput from 'src/swap/SwapAmountInput'
import { useTokenInfo } from 'src/tokens/hooks'
import { amountOf, asDigits } from 'src/utils/typedAmount'
import { Sample } from './layout'
import { celo, dollar } from './store'

/** What swapping and earning show of amounts, fees and terms. */
export default function Swaps() {
  const token = useTokenInfo(celo.tokenId)
  const unpriced = useTokenInfo(dollar.tokenId)
  const [digits, setDigits] = useState('12')
  const field = { buttonPlaceholder: 'Select token', onSelectToken: () => {}, label: 'Amount' }
  const value = { inputValue: digits, parsedInputValue: amountOf(digits), onInputChange: setDigits }
  const amount = new BigNumber('0.01')
  const fee = { token, amount, maxAmount: new BigNumber('0.02') }
  return (
    <>
      <Sample of="SwapAmountInput" name="The amount of a swap">
        <SwapAmountInput
          {...field}
          {...value}
          token={token}
          onPressMax={() => token && setDigits(asDigits(token.balance))}
          testID="Swaps/From"
        />
      </Sample>
      <Sample of="SwapAmountInput" name="In a frame of its own look">
        <SwapAmountInput
          {...field}
          {...value}
          token={token}
          editable={false}
          borderRadius={4}
          style={styles.frame}
          testID="Swaps/To"
        />
      </Sample>
      <Sample of="SwapAmountInput" name="Without a token">
        <SwapAmountInput {...field} {...value} testID="Swaps/None" />
      </Sample>
      <Sample of="LineItemRow, FeeAmount" name="Fees of a swap">
        <LineItemRow title="Estimate" amount={<FeeAmount fee={fee} />} />
        <LineItemRow title="At most" amount={<FeeAmount fee={fee} showMaxAmount />} />
        <LineItemRow
          title="Without a price"
          amount={
            <FeeAmount fee={{ amount, token: unpriced && { ...unpriced, priceUsd: null } }} />
          }
        />
        <LineItemRow
          title="None"
          amount={<FeeAmount fee={{ token, amount: new BigNumber(0) }} />}
        />
        <LineItemRow title="Unknown" amount={<FeeAmount />} />
        <LineItemRow title="Loading" amount={<FeeAmount fee={fee} isLoading />} />
      </Sample>
      <Sample of="LabelWithInfo" name="A label that explains itself, and others">
        <LabelWithInfo label="Fees" onPress={() => {}} />
        <LabelWithInfo label="Available" />
        <LabelWithInfo
          label="Small, in grey"
          onPress={() => {}}
          labelStyle={styles.small}
          iconSize={12}
        />
      </Sample>
      <Sample of="DetailsItem" name="A point of an explanation">
        <DetailsItem
          icon={<EarnCoins size={20} color={Colors.black} />}
          title="Put your assets to work"
          subtitle="Lend them, and earn while you sleep."
          footnote="Rates change by the hour."
        />
      </Sample>
    </>
  )
}

const styles = StyleSheet.create({
  frame: { backgroundColor: Colors.white, borderColor: Colors.black },
  small: { ...typeScale.bodySmall, color: Colors.gray4 },
})
