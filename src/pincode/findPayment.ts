import { translator } from 'src/i18n/translator'
import { answersUnderWay } from 'src/pincode/answersUnderWay'
import { currentState } from 'src/store/currentStore'
import { isPayingSelector } from 'src/transactions/selectors'
import { selectPendingActions } from 'src/walletConnect/selectors'

/** What is being paid or signed, if anything is: nobody should pay by the PIN that they give to open the app. */
export function findPayment() {
  const state = currentState()
  const isPaying = isPayingSelector(state) || selectPendingActions(state).length > 0
  return (
    [...answersUnderWay.values()].find(Boolean) ??
    (isPaying ? translator.t('confirmTransaction') : undefined)
  )
}
