import { type Payment, paymentKey } from 'src/chain/payments'
import { useSelector } from 'src/store/hooks'
import { tokensListSelector } from 'src/tokens/selectors'
import { MOST_PAYMENTS } from 'src/walletConnect/consts'
import PaymentDetails from 'src/walletConnect/sheet/PaymentDetails'
import type { NetworkId } from 'src/web3/networks'

interface Props {
  payments: Payment[]
  networkId: NetworkId
}

/** First what leaves, then what comes, of each those in known tokens first, so that no dapp can push them out. */
export default function Payments({ payments, networkId }: Props) {
  const tokens = useSelector((state) =>
    tokensListSelector(state, { networkIds: [networkId], includePositionTokens: true })
  )
  const listed = payments.map((payment) => ({
    payment,
    token: tokens.find(({ address, isNative }) =>
      payment.token ? address === payment.token : isNative
    ),
  }))
  const rankOf = ({ payment, token }: (typeof listed)[number]) =>
    2 * Number(!!payment.comes) + Number(!token)
  listed.sort((one, other) => rankOf(one) - rankOf(other))
  return listed
    .slice(0, MOST_PAYMENTS)
    .map((each) => <PaymentDetails key={paymentKey(each.payment)} {...each} />)
}
