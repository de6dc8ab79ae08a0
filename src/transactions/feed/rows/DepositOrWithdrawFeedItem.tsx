import { useTranslation } from 'react-i18next'
import { namingApp } from 'src/transactions/feed/pools'
import PoolRow from 'src/transactions/feed/rows/PoolRow'
import type { OfKind } from 'src/transactions/feed/types'
import { TokenTransactionTypeV2 } from 'src/transactions/types'

export default function DepositOrWithdrawFeedItem({
  transaction,
}: {
  transaction: OfKind<'DEPOSIT' | 'WITHDRAW'>
}) {
  const { t } = useTranslation()
  const isDeposit = transaction.type === TokenTransactionTypeV2.Deposit
  const action = isDeposit ? 'deposit' : 'withdraw'
  return (
    <PoolRow
      name="DepositOrWithdrawFeedItem"
      transaction={transaction}
      title={t(`transactionFeed.${action}Title`)}
      subtitle={t(`transactionFeed.${action}Subtitle`, namingApp(transaction.appName))}
      amount={isDeposit ? transaction.outAmount : transaction.inAmount}
      isOutgoing={isDeposit}
    />
  )
}
