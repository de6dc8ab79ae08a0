import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import LineItemRow from 'src/components/LineItemRow'
import RowDivider from 'src/components/RowDivider'
import Text from 'src/components/Text'
import ArrowRightThick from 'src/icons/ArrowRightThick'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { detailRow, detailStyles } from 'src/transactions/feed/details/detailStyles'
import FeeRowItem from 'src/transactions/feed/details/FeeRowItem'
import { FeeType, type TokenAmount, type TokenTransaction } from 'src/transactions/types'
import { NETWORK_NAMES } from 'src/web3/networkNames'

interface Props {
  transaction: TokenTransaction
  /** The group of texts that the labels come from. */
  texts: 'transactionDetails' | 'earnFlow.transactionDetails'
  description?: string
  title: string
  titleID: string
  amount: TokenAmount
  /** A swap that was made on the way. */
  swap?: { from: TokenAmount; to: TokenAmount; testID: string }
  showNetwork?: boolean
  showFeesHeading?: boolean
}

/** The layout of deposits, withdrawals and collected rewards. */
export default function PoolDetails({
  transaction: { networkId, fees, status },
  texts,
  description,
  title,
  titleID,
  amount,
  swap,
  showNetwork,
  showFeesHeading,
}: Props) {
  const { t } = useTranslation()
  const inTokens = ({ value, tokenId }: TokenAmount) => ({
    amount: value,
    tokenId,
    showLocalAmount: false,
  })
  return (
    <>
      <Text style={detailStyles.heading}>{t(`${texts}.descriptionLabel`)}</Text>
      {!!description && <Text style={detailStyles.sentence}>{description}</Text>}
      <RowDivider />
      <LineItemRow
        {...detailRow}
        title={<Text testID={titleID}>{title}</Text>}
        titleStyle={typeScale.labelSemiBoldMedium}
      >
        <TokenDisplay {...inTokens(amount)} style={detailStyles.boldValue} />
        <TokenDisplay
          amount={amount.value}
          tokenId={amount.tokenId}
          localAmount={amount.localAmount}
          style={detailStyles.localValue}
        />
      </LineItemRow>
      {swap && (
        <LineItemRow {...detailRow} title={t(`${texts}.swap`)}>
          <View style={styles.swap}>
            <TokenDisplay
              {...inTokens(swap.from)}
              style={detailStyles.value}
              testID={`${swap.testID}/From`}
            />
            <ArrowRightThick size={20} color={Colors.black} />
            <TokenDisplay
              {...inTokens(swap.to)}
              style={detailStyles.value}
              testID={`${swap.testID}/To`}
            />
          </View>
        </LineItemRow>
      )}
      {showNetwork && (
        <LineItemRow
          {...detailRow}
          title={t(`${texts}.network`)}
          amount={NETWORK_NAMES[networkId]}
        />
      )}
      <RowDivider />
      {showFeesHeading && <Text style={detailStyles.heading}>{t(`${texts}.fees`)}</Text>}
      <FeeRowItem fees={fees} feeType={FeeType.SecurityFee} transactionStatus={status} />
      {swap && <FeeRowItem fees={fees} feeType={FeeType.AppFee} transactionStatus={status} />}
    </>
  )
}

const styles = StyleSheet.create({
  swap: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: Spacing.Tiny4,
  },
})
