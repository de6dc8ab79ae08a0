import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { paymentKey } from 'src/chain/payments'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { MOST_PAYMENTS } from 'src/walletConnect/consts'
import PaymentDetails from 'src/walletConnect/sheet/PaymentDetails'
import type { ListedPayment } from 'src/walletConnect/types'

interface Props {
  payments: ListedPayment[]
  /** Whether what comes is among them, if anything does. */
  isAll: boolean
  /** A contract may do anything with it, such as pay somebody else's debt. */
  isCall: boolean
}

/**
 * First what leaves, then what comes and what may be taken later, of each those in known tokens first, so that no dapp can
 * push them out.
 */
export default function Payments({ payments, isAll, isCall }: Props) {
  const { t } = useTranslation()
  const rankOf = ({ payment, token }: ListedPayment) =>
    (payment.isAllowance ? 4 : payment.comes ? 2 : 0) + (token ? 0 : 1)
  const leaves = payments.some(({ payment }) => !payment.comes && !payment.isAllowance)
  return (
    <>
      {[...payments]
        .sort((one, other) => rankOf(one) - rankOf(other))
        .slice(0, MOST_PAYMENTS)
        .map((each) => (
          <PaymentDetails key={paymentKey(each.payment)} {...each} />
        ))}
      {/* Who buys in a shop knows it; who believes that they swap has to read it. */}
      {isAll && leaves && !payments.some(({ payment }) => payment.comes) && (
        <Text style={styles.nothing}>
          {t(`walletConnectRequest.${isCall ? 'nothingComesOfCall' : 'nothingComes'}`)}
        </Text>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  nothing: { ...typeScale.labelSemiBoldSmall, color: Colors.black },
})
