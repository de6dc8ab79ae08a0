import { StackActions } from '@react-navigation/native'
import BigNumber from 'bignumber.js'
import { showMessage } from 'src/alert/actions'
import { translator } from 'src/i18n/translator'
import {
  navigate,
  navigationRef,
  openScreens,
  type Params,
  request,
} from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { SendRoutes } from 'src/send/routes'
import { currentState, dispatch } from 'src/store/currentStore'
import { pendingStandbyTransactionsSelector } from 'src/transactions/selectors'
import { type NewStandbyTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

interface Asked {
  address: string
  tokenId?: string
  networkId?: NetworkId
  /** In whole tokens; none while the payer may choose. */
  amount?: BigNumber
  /** What the payer is told to type or choose. */
  request?: string
}

/** Nothing for a screen that asks for no payment. */
function askedOn({ name, params }: { name: string; params?: object }): Asked | undefined {
  if (name === Screens.SendEnterAmount) {
    const { recipient, defaultTokenIdOverride, networkId, request } =
      params as SendRoutes[Screens.SendEnterAmount]
    return { address: recipient.address, tokenId: defaultTokenIdOverride, networkId, request }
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
  one.request === other.request &&
  isAlike(one.amount, other.amount)

const askedOf = (record: NewStandbyTransaction): Asked | undefined =>
  record.type === TokenTransactionTypeV2.Sent
    ? {
        address: record.address,
        tokenId: record.amount.tokenId,
        amount: new BigNumber(record.amount.value).abs(),
      }
    : undefined

/** Whether just that is being paid. Then it says so, since who went back from a payment would make it twice. */
function isUnderWay(asked?: Asked) {
  const state = currentState()
  const { underWay } = state.send
  const isPaid = [
    underWay && { ...underWay, amount: new BigNumber(underWay.amount) },
    ...pendingStandbyTransactionsSelector(state).map(askedOf),
  ].some((other) => isSame(asked, other))
  if (isPaid) dispatch(showMessage(translator.t('fiatConnectStatusScreen.stillProcessing')))
  return isPaid
}

/** For the payer's own steps: leads on, unless just that is being paid. */
export const openUnlessPaid: typeof navigate = (name, ...[params]) => {
  if (!isUnderWay(askedOn({ name, params }))) navigate(name, ...([params] as Params<typeof name>))
}

/**
 * For links: opens what is asked for, over what is being read. What is on the screen already, or being paid, doesn't
 * open once more.
 * @param paid the records of the payments that were under way when the link came, or have begun since.
 */
export const openOnce =
  (paid: NewStandbyTransaction[]) =>
  <Name extends Screens>(name: Name, ...[params]: Params<Name>) => {
    request('openOnce', name, () => {
      const asked = askedOn({ name, params })
      const top = openScreens().findLast(({ isSheet }) => !isSheet)
      if (top && isSame(asked, askedOn(top))) return
      if (isUnderWay(asked) || paid.map(askedOf).some((other) => isSame(asked, other))) return
      navigationRef.dispatch(StackActions.push(name, params))
    })
  }
