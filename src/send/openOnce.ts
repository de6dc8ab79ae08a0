import { StackActions } from '@react-navigation/native'
import BigNumber from 'bignumber.js'
import { showMessage } from 'src/alert/actions'
import { translator } from 'src/i18n/translator'
import { navigationRef, openScreens, type Params, request } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { SendRoutes } from 'src/send/routes'
import { currentState, dispatch } from 'src/store/currentStore'
import { isPayingSelector, pendingStandbyTransactionsSelector } from 'src/transactions/selectors'
import { type NewStandbyTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

interface Asked {
  address: string
  tokenId?: string
  networkId?: NetworkId
  /** In whole tokens; none while the payer may choose. */
  amount?: BigNumber
}

/** Nothing for a screen that asks for no payment. */
function askedOn({ name, params }: { name: string; params?: object }): Asked | undefined {
  if (name === Screens.SendEnterAmount) {
    const { recipient, defaultTokenIdOverride, networkId } =
      params as SendRoutes[Screens.SendEnterAmount]
    return { address: recipient.address, tokenId: defaultTokenIdOverride, networkId }
  }
  if (name !== Screens.SendConfirmation && name !== Screens.SendConfirmationModal) return undefined
  const { transactionData } = params as SendRoutes[Screens.SendConfirmation]
  const { recipient, tokenId, tokenAmount } = transactionData
  return { address: recipient.address, tokenId, amount: tokenAmount }
}

/** Prices move between two taps on one link, and the amount with them. */
const isAlike = (one?: BigNumber, other?: BigNumber) =>
  one && other ? one.minus(other).abs().lte(other.times(0.01)) : one === other

const isSame = (one?: Asked, other?: Asked) =>
  !!one &&
  !!other &&
  one.address.toLowerCase() === other.address.toLowerCase() &&
  one.tokenId === other.tokenId &&
  one.networkId === other.networkId &&
  isAlike(one.amount, other.amount)

const askedOf = (record: NewStandbyTransaction): Asked | undefined =>
  record.type === TokenTransactionTypeV2.Sent
    ? {
        address: record.address,
        tokenId: record.amount.tokenId,
        amount: new BigNumber(record.amount.value).abs(),
      }
    : undefined

/**
 * For links: opens what is asked for, over what is being read. What is asked for on the screen already, or being paid,
 * doesn't open once more: it would look as if nothing had been sent.
 * @param paid the records of the payments that were under way when the link came, or have begun since.
 */
export const openOnce =
  (paid: NewStandbyTransaction[]) =>
  <Name extends Screens>(name: Name, ...[params]: Params<Name>) => {
    request('openOnce', name, () => {
      const asked = askedOn({ name, params })
      const isAsked = (other?: Asked) => isSame(asked, other)
      const screens = openScreens()
        .filter(({ isSheet }) => !isSheet)
        .map(askedOn)
      if (isAsked(screens.at(-1))) return
      const state = currentState()
      const pending = pendingStandbyTransactionsSelector(state).map(askedOf)
      // Other screens may lie over the review whose payment runs.
      if ([...pending, ...(isPayingSelector(state) ? screens : [])].some(isAsked)) {
        dispatch(showMessage(translator.t('fiatConnectStatusScreen.stillProcessing')))
      } else if (!paid.map(askedOf).some(isAsked)) {
        navigationRef.dispatch(StackActions.push(name, params))
      }
    })
  }
