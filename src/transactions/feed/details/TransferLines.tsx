import { StyleSheet } from 'react-native'
import TokenDisplay from 'src/components/connected/TokenDisplay'
import LineItemRow from 'src/components/LineItemRow'
import Trans from 'src/i18n/Trans'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { useTokenInfo } from 'src/tokens/hooks'
import FeeRowItem from 'src/transactions/feed/details/FeeRowItem'
import type { TokenTransfer } from 'src/transactions/feed/types'
import { FeeType } from 'src/transactions/types'

interface Props {
  transfer: TokenTransfer
  /** The label of the amount. */
  title: string
  testIds: { line?: string; amount: string; rate: string; localAmount: string }
}

/** A transfer's fee, its amount, and what that is worth now. */
export default function TransferLines({ transfer, title, testIds }: Props) {
  const { value, tokenId } = transfer.amount
  const symbol = useTokenInfo(tokenId)?.symbol ?? ''
  const shown = { amount: value, tokenId, hideSign: true }
  return (
    <>
      <FeeRowItem
        fees={transfer.fees}
        feeType={FeeType.SecurityFee}
        transactionStatus={transfer.status}
      />
      <LineItemRow
        title={title}
        textStyle={typeScale.labelSemiBoldMedium}
        amount={<TokenDisplay {...shown} showLocalAmount={false} testID={testIds.amount} />}
        testID={testIds.line}
      />
      <LineItemRow
        textStyle={styles.small}
        title={
          <Trans i18nKey="tokenExchangeRateApprox" values={{ symbol }}>
            <TokenDisplay amount={1} tokenId={tokenId} testID={testIds.rate} />
          </Trans>
        }
        amount={<TokenDisplay {...shown} testID={testIds.localAmount} />}
      />
    </>
  )
}

const styles = StyleSheet.create({ small: { ...typeScale.bodySmall, color: Colors.gray4 } })
