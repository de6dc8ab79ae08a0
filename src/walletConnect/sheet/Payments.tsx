import { paymentKey } from 'src/chain/payments'
import { MOST_PAYMENTS } from 'src/walletConnect/consts'
import PaymentDetails from 'src/walletConnect/sheet/PaymentDetails'
import type { ListedPayment } from 'src/walletConnect/types'

/**
 * First what leaves, then what comes and what may be taken later, of each those in known tokens first, so that no dapp can
 * push them out.
 */
export default function Payments({ payments }: { payments: ListedPayment[] }) {
  const rankOf = ({ payment, token }: ListedPayment) =>
    (payment.isAllowance ? 4 : payment.comes ? 2 : 0) + (token ? 0 : 1)
  return [...payments]
    .sort((one, other) => rankOf(one) - rankOf(other))
    .slice(0, MOST_PAYMENTS)
    .map((each) => <PaymentDetails key={paymentKey(each.payment)} {...each} />)
}
