import { paymentKey } from 'src/chain/payments'
import { MOST_PAYMENTS } from 'src/walletConnect/consts'
import PaymentDetails from 'src/walletConnect/sheet/PaymentDetails'
import type { ListedPayment } from 'src/walletConnect/types'

/** First what leaves, then what comes, of each those in known tokens first, so that no dapp can push them out. */
export default function Payments({ payments }: { payments: ListedPayment[] }) {
  const rankOf = ({ payment, token }: ListedPayment) => 2 * Number(!!payment.comes) + Number(!token)
  return [...payments]
    .sort((one, other) => rankOf(one) - rankOf(other))
    .slice(0, MOST_PAYMENTS)
    .map((each) => <PaymentDetails key={paymentKey(each.payment)} {...each} />)
}
