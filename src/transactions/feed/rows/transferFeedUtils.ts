import { useTranslation } from 'react-i18next'
import { BRIMVALE_LOGO_URL, CELO_LOGO_URL } from 'src/config'
import { txHashToFeedInfoSelector } from 'src/fiatExchanges/selectors'
import { addressToDisplayNameSelector } from 'src/identity/selectors'
import { isEscrowAddress, type JumpstartConfig } from 'src/jumpstart/config'
import type { LocalAmount } from 'src/localCurrency/types'
import { getDisplayName, getRecipientFromAddress } from 'src/recipients/recipient'
import {
  coinbasePaySendersSelector,
  inviteRewardsSendersSelector,
  recipientInfoSelector,
  rewardsSendersSelector,
} from 'src/recipients/selectors'
import type { Recipient } from 'src/recipients/types'
import { useSelector } from 'src/store/hooks'
import { useTokenInfo } from 'src/tokens/hooks'
import { useFiatConnectTransferDisplayInfo } from 'src/transactions/feed/rows/useFiatConnectTransferDisplayInfo'
import type { TokenTransfer } from 'src/transactions/feed/types'
import { TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'

export interface TransferFeedDetails {
  title: string
  subtitle: string
  recipient: Recipient
  /** Shown in place of the transfer's own value. */
  customLocalAmount?: LocalAmount
}

/** Whether the other side is a contract that holds, or once held, the money of claim links. */
export const isJumpstartTransaction = (
  { networkId, address }: TokenTransfer,
  { jumpstartContracts }: typeof JumpstartConfig.defaultValues
) => isEscrowAddress(jumpstartContracts?.[networkId], address)

const useCashInProvider = ({ transactionHash }: TokenTransfer) =>
  useSelector((state) => txHashToFeedInfoSelector(state)[transactionHash])

/** Whose address is on the other side of a payment. */
export const useCounterpart = ({ address, metadata }: TokenTransfer): Recipient =>
  getRecipientFromAddress(
    address,
    useSelector(recipientInfoSelector),
    metadata?.title,
    metadata?.image
  )

/** With whom a payment was made: of a purchase its provider, from whichever address that has paid. */
export function useTransactionRecipient(transfer: TokenTransfer): Recipient {
  const provider = useCashInProvider(transfer)
  const recipient = useCounterpart(transfer)
  return provider ? { ...recipient, name: provider.name, thumbnailPath: provider.icon } : recipient
}

/** Who the other side was and what the payment was for. */
export function useTransferFeedDetails(
  transfer: TokenTransfer,
  isJumpstart: boolean
): TransferFeedDetails {
  const { t } = useTranslation()
  const { type, status, address, metadata } = transfer
  const recipient = useTransactionRecipient(transfer)
  const isCeloReward = useSelector(
    (state) => !!addressToDisplayNameSelector(state)[address]?.isCeloRewardSender
  )
  const isReward = useSelector((state) => rewardsSendersSelector(state).includes(address))
  const isInviteReward = useSelector((state) =>
    inviteRewardsSendersSelector(state).includes(address)
  )
  const isCoinbasePay = useSelector((state) => coinbasePaySendersSelector(state).includes(address))
  const provider = useCashInProvider(transfer)
  const withdrawal = useFiatConnectTransferDisplayInfo(transfer)
  const token = useTokenInfo(transfer.amount.tokenId)?.symbol ?? ''
  const displayName = getDisplayName(recipient, t)
  const comment = metadata?.subtitle

  const told = (title: string, subtitle: string, thumbnailPath = recipient.thumbnailPath) => ({
    title,
    subtitle:
      status === TransactionStatus.Pending
        ? t('confirmingTransaction')
        : status === TransactionStatus.Failed
          ? t('feedItemFailedTransaction')
          : subtitle,
    recipient: { ...recipient, thumbnailPath },
  })

  if (type === TokenTransactionTypeV2.Sent) {
    if (withdrawal) {
      return {
        ...told(withdrawal.title, withdrawal.subtitle, withdrawal.tokenImageUrl),
        customLocalAmount: withdrawal.localAmount,
      }
    }
    if (isJumpstart) return told(t('feedItemJumpstartTitle'), t('feedItemJumpstartSentSubtitle'))
    return told(
      t('feedItemSentTitle', { displayName }),
      comment ? t('feedItemSentInfo', { comment }) : t('feedItemSentInfo_noComment')
    )
  }
  const info = comment
    ? t('feedItemReceivedInfo', { comment })
    : t('feedItemReceivedInfo_noComment')
  if (isCeloReward)
    return told(t('feedItemCeloRewardReceivedTitle'), t('feedItemRewardReceivedInfo'))
  if (isReward)
    return told(
      t('feedItemRewardReceivedTitle'),
      t('feedItemRewardReceivedInfo'),
      BRIMVALE_LOGO_URL
    )
  if (isInviteReward)
    return told(
      t('feedItemInviteRewardReceivedTitle'),
      t('feedItemInviteRewardReceivedInfo'),
      CELO_LOGO_URL
    )
  if (provider)
    return told(t('feedItemReceivedTitle', { displayName }), t('tokenDeposit', { token }))
  if (isCoinbasePay) return told(t('feedItemDepositTitle'), info)
  if (isJumpstart) return told(t('feedItemJumpstartTitle'), t('feedItemJumpstartReceivedSubtitle'))
  return told(t('feedItemReceivedTitle', { displayName }), info)
}
