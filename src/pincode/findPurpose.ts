import { translator } from 'src/i18n/translator'
import { currentState } from 'src/store/currentStore'
import { isPayingSelector } from 'src/transactions/selectors'
import { selectPendingActions } from 'src/walletConnect/selectors'

/** What the PIN or biometry confirms: nobody should pay by what they give to open the app. */
export function findPurpose() {
  const state = currentState()
  const isConfirmed = isPayingSelector(state) || selectPendingActions(state).length > 0
  return isConfirmed ? translator.t('confirmTransaction') : undefined
}
