/*
 * Shows how money and token amounts look in many settings, one group of samples per component.
 * Most samples pass a formatted amount to a row, which puts a title beside it; the rolling digits
 * and the big amounts stand alone. Token samples name their token by the id taken from the sample
 * store, while currency samples take small objects with a value and a currency code. The component
 * holds no state and handles no presses, so what changes on the screen comes from the components
 * shown.
 */
import { StyleSheet } from 'react-native'
import CurrencyDisplay, { DisplayType, FormatType } from 'src/components/connected/CurrencyDisplay'
import FeeAmount from 'src/components/connected/FeeAmount'
import LegacyTokenDisplay from 'src/components/connected/LegacyTokenDisplay'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import LineItemRow from 'src/components/LineItemRow'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import NumberTicker from 'src/points/NumberTicker'
import { typeScale } from 'src/styles/fonts'
import { Currency } from 'src/web3/currencies'
import { Sample } from './layout'
import { celo } from './store'

/**
 * Also the base for other dollar amounts: { ...dollars, value: 0.0001 } keeps the currency code
 * and replaces 1234.5. The value has to come after the spread, or 1234.5 would win.
 */
const dollars = { value: 1234.5, currencyCode: Currency.Dollar }
/**
 * Below zero on purpose of the sample: it is drawn with useColors, as is the big amount of -45.5,
 * so a change to the colouring of negative amounts shows in both.
 */
const gold = { value: -1.5, currencyCode: Currency.Celo }
/**
 * Given as the localAmount of 1.5 tokens. Multiplying 1.5 by the rate of 5 would give 7.5, not 7,
 * so a local value worked out from these two numbers can be told from the one handed in.
 */
const reais = { value: 7, currencyCode: LocalCurrencyCode.BRL, exchangeRate: 5 }

/**
 * The values are picked for their edges: -0.000012345 has many decimals and is passed as a string,
 * 1.999 would become 2.00 if rounded to two decimals, and the id "?" stands for a token that can't
 * be found. Keep such values when changing a sample, as rounder ones would hide differences in
 * formatting.
 */
export default function Amounts() {
  const { tokenId } = celo
  return (
    <>
      <Sample of="LineItemRow, TokenDisplay, LegacyTokenDisplay" name="Tokens">
        <LineItemRow title="Value" amount={<TokenDisplay amount={1.5} tokenId={tokenId} />} />
        <LineItemRow
          title="Amount"
          amount={<TokenDisplay amount="-0.000012345" tokenId={tokenId} showLocalAmount={false} />}
        />
        <LineItemRow
          title="About, with sign"
          amount={
            <TokenDisplay amount={1.5} tokenId={tokenId} showApprox showExplicitPositiveSign />
          }
        />
        <LineItemRow
          title="What somebody has"
          amount={
            <TokenDisplay amount={1.999} tokenId={tokenId} showLocalAmount={false} isBalance />
          }
        />
        <LineItemRow
          title="Known value"
          amount={<TokenDisplay amount={1.5} tokenId={tokenId} localAmount={reais} />}
        />
        <LineItemRow
          title="By its old code"
          amount={
            <LegacyTokenDisplay amount={2} currency={Currency.Dollar} showLocalAmount={false} />
          }
        />
        <LineItemRow title="Unknown token" amount={<TokenDisplay amount={1} tokenId="?" />} />
      </Sample>
      <Sample of="LineItemRow, FeeAmount" name="Fees">
        <LineItemRow
          title="Sentence"
          amount={<FeeAmount amount={0.01} tokenId={tokenId} form="sentence" isEstimate />}
        />
        <LineItemRow title="Lines">
          <FeeAmount
            amount={0.01}
            tokenId={tokenId}
            form="lines"
            isEstimate
            style={styles.fee}
            secondStyle={styles.fee}
          />
        </LineItemRow>
        <LineItemRow
          title="Covered"
          amount={<FeeAmount amount={0.01} tokenId={tokenId} form="local" isCovered />}
        />
      </Sample>
      <Sample of="LineItemRow, CurrencyDisplay" name="First currencies">
        <LineItemRow title="Local" amount={<CurrencyDisplay amount={dollars} hideCode={false} />} />
        <LineItemRow
          title="Own"
          amount={
            <CurrencyDisplay
              amount={dollars}
              showLocalAmount={false}
              hideFullCurrencyName={false}
            />
          }
        />
        <LineItemRow title="CELO" amount={<CurrencyDisplay amount={gold} useColors />} />
        <LineItemRow
          title="Fee"
          amount={
            <CurrencyDisplay
              amount={{ ...dollars, value: 0.0001 }}
              formatType={FormatType.NetworkFee}
            />
          }
        />
      </Sample>
      <Sample of="NumberTicker" name="Rolling digits" row>
        <NumberTicker value={1250} />
        <NumberTicker value="3.14" typeScaleName="titleMedium" animationDuration={4000} />
      </Sample>
      <Sample of="CurrencyDisplay" name="Big">
        <CurrencyDisplay
          type={DisplayType.Big}
          amount={{ ...dollars, value: -45.5 }}
          hideCode={false}
          useColors
        />
        <CurrencyDisplay
          type={DisplayType.Big}
          size={24}
          amount={{ ...dollars, value: 0.0004 }}
          style={styles.small}
        />
      </Sample>
    </>
  )
}

/**
 * In fee the alignment follows the spread, so it holds even if the type scale sets one. Both lines
 * of the fee get this style, which keeps them flush right as children of the row.
 */
const styles = StyleSheet.create({
  small: { marginTop: 8 },
  fee: { ...typeScale.bodySmall, textAlign: 'right' },
})
