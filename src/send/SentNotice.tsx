import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { shallowEqual } from 'react-redux'
import { NotificationVariant } from 'src/components/InLineNotification'
import { withdrawalProviderSelector } from 'src/fiatconnect/selectors'
import { getDatetimeDisplayString } from 'src/i18n/time'
import { isEscrowAddress, JumpstartConfig } from 'src/jumpstart/config'
import { getDisplayName, getRecipientFromAddress } from 'src/recipients/recipient'
import { recipientInfoSelector } from 'src/recipients/selectors'
import FocusableNotice from 'src/send/FocusableNotice'
import { isPaidElsewhereSelector, paymentsOfAllPhonesSelector } from 'src/send/selectors'
import { useDynamicConfigParams } from 'src/statsig/hooks'
import { useSelector } from 'src/store/hooks'
import { Spacing } from 'src/styles/styles'
import { useTokensInfo } from 'src/tokens/hooks'
import type { TokenInfo } from 'src/tokens/types'
import { sumOf } from 'src/transactions/sending/purposeOf'
import { ONE_DAY_IN_MILLIS, ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import type { NetworkId } from 'src/web3/networks'

/** Longer ago it has nothing to do with what is paid now. */
const SWAP_LASTS_MS = 10 * 60_000

/** Who pays many has to find the button yet. */
const MOST_OTHERS = 5

interface Props {
  address: string
  /** On which it is paid now. */
  networkId?: NetworkId
  /** In ms. */
  until?: number
  /** Whether a swap or a deposit counts: a dapp's request that follows soon may look as if it belonged to it. */
  countsSwaps?: boolean
}

/**
 * What this wallet has sent to an address within the last day, from whichever phone, so that nobody pays a link twice
 * unawares. Who says that a payment didn't arrive may also ask for it at another address, so those of the last hour
 * stand there, too, and those that are still on their way. Also warns when all that has gone there went on other networks.
 */
export default function SentNotice({
  address,
  networkId,
  until = Infinity,
  countsSwaps = false,
}: Props) {
  const { t, i18n } = useTranslation()
  const [now] = useState(Date.now)
  const info = useSelector(recipientInfoSelector)
  const outgoing = useSelector((state) => state.transactions.outgoingTransactions)
  const { jumpstartContracts } = useDynamicConfigParams(JumpstartConfig)
  const recent = useSelector(paymentsOfAllPhonesSelector)
    .filter((payment) => countsSwaps || payment.address)
    .filter(({ timestamp }) => timestamp < until && now - timestamp < ONE_DAY_IN_MILLIS)
    .reverse()
  const sentHere = recent.filter(
    (payment) => payment.address?.toLowerCase() === address.toLowerCase()
  )
  const isPaidElsewhere = useSelector((state) => isPaidElsewhereSelector(state, address, networkId))
  const justPaid = recent
    .filter(
      (payment) =>
        !sentHere.includes(payment) &&
        (now - payment.timestamp < (payment.address ? ONE_HOUR_IN_MILLIS : SWAP_LASTS_MS) ||
          outgoing.some(({ hash }) => hash === payment.hash))
    )
    .slice(0, MOST_OTHERS)
  const payments = [...sentHere, ...justPaid]
  const providers = useSelector(
    (state) => payments.map(({ hash }) => withdrawalProviderSelector(state, hash)),
    shallowEqual
  )
  const tokens = useTokensInfo(payments.map(({ tokenId }) => tokenId ?? ''))
  if (!payments.length && !isPaidElsewhere) return null
  const nameOf = (payee: string, token?: TokenInfo) =>
    token && isEscrowAddress(jumpstartContracts?.[token.networkId], payee)
      ? t('feedItemJumpstartTitle')
      : getDisplayName(getRecipientFromAddress(payee, info), t)
  const lines = payments.map((payment, index) => {
    const { amount, timestamp, address: payee } = payment
    const sum = sumOf(amount, tokens[index]?.symbol ?? '').trim()
    const isElsewhere = payee && !sentHere.includes(payment)
    const to = isElsewhere ? ` → ${providers[index] ?? nameOf(payee, tokens[index])}` : ''
    return `${sum}${to}, ${getDatetimeDisplayString(timestamp, i18n)}`
  })
  const count = sentHere.length
  return (
    <View style={styles.notices} testID="SendConfirmation/Sent">
      {networkId && isPaidElsewhere && (
        <FocusableNotice
          variant={NotificationVariant.Warning}
          description={t('paidOnOtherNetwork', { network: NETWORK_NAMES[networkId] })}
        />
      )}
      {count > 0 && (
        <FocusableNotice
          variant={NotificationVariant.Warning}
          title={t('alreadySent')}
          description={lines.slice(0, count).join('\n')}
        />
      )}
      {justPaid.length > 0 && (
        <FocusableNotice
          variant={NotificationVariant.Info}
          title={t(justPaid.every((payment) => payment.address) ? 'justPaid' : 'justSpent')}
          description={lines.slice(count).join('\n')}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({ notices: { gap: Spacing.Regular16 } })
