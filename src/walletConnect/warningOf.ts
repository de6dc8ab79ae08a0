import BigNumber from 'bignumber.js'
import type { Payment } from 'src/chain/payments'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { formatShortenedAddress } from 'src/recipients/recipient'
import { isWorthSomething, usdBalance } from 'src/tokens/facts'
import { inWholeTokens } from 'src/tokens/units'
import { SupportedActions } from 'src/walletConnect/consts'
import { saysAll } from 'src/walletConnect/paymentsOf'
import { isPermit, signedFor } from 'src/walletConnect/requestParams'
import type { ListedPayment, Trial } from 'src/walletConnect/types'
import { zeroAddress } from 'viem'

/** Whether it goes by its address alone, so that nobody sees its worth. */
const isNameless = ({ token }: ListedPayment) =>
  !token || token.symbol === formatShortenedAddress(token.address ?? '')

/** Whether somebody gets it, or may take it. A right to nothing, or for nobody, ends one. */
const isGiven = ({ payment: { payee, isAllowance, amount } }: ListedPayment) =>
  !!payee && payee !== zeroAddress && !(isAllowance && amount === '0')

const isBurnt = ({ payee, comes }: Payment) => !payee && !comes

/** In US dollars, as far as there are prices. */
const worthOf = (listed: ListedPayment[]) =>
  BigNumber.sum(
    0,
    ...listed.map(({ payment, token }) => {
      const balance = new BigNumber(inWholeTokens(payment.amount, token?.decimals ?? 0))
      return usdBalance({ priceUsd: token?.priceUsd ?? null, balance })
    })
  )

/** Whether about as much comes as goes. Prices differ a little from place to place; of a collectible there is none. */
function isFair(listed: ListedPayment[]) {
  const moved = listed.filter(({ payment }) => !payment.isAllowance)
  const taken = worthOf(moved.filter(({ payment }) => !payment.comes))
  const given = worthOf(moved.filter(({ payment }) => payment.comes))
  const isBought = moved.some(({ payment }) => payment.comes && payment.isCollectible)
  return (
    isWorthSomething(taken) &&
    (isBought || given.gt(taken.times(0.9))) &&
    given.lt(taken.times(1.1))
  )
}

/** Whether somebody may take it later. */
export const isNewRight = ({ payment: { isAllowance, isEarlier, amount } }: ListedPayment) =>
  !!isAllowance && !isEarlier && amount !== '0'

/**
 * Which text warns that a request may take more from its owner, now or later, than the sheet can list. A thief can open an
 * honest dapp's page, too, and ask from there.
 * @param isListed whether the dapp is of the directory. Behind a fair trade any other may call whatever it likes.
 */
export function warningOf(
  rpc: WalletConnectSessionRequest['params']['request'],
  listed: ListedPayment[],
  transaction?: Parameters<typeof saysAll>[0],
  trial?: Trial,
  isListed = false
): 'mayTakeMoney' | 'mayPayOut' | undefined {
  const nameless = listed.filter(isNameless)
  // Whoever holds a signed payment, or the right to one, can make it at any time.
  if (!transaction) return isPermit(rpc) || signedFor(rpc) === '' ? 'mayTakeMoney' : undefined
  if (listed.some((one) => isGiven(one) && (isNewRight(one) || isNameless(one)))) {
    return 'mayTakeMoney'
  }
  // The dapp can send it at any time, when there is more to take.
  if (rpc.method === SupportedActions.eth_signTransaction) return 'mayTakeMoney'
  if (saysAll(transaction, trial?.payments)) return undefined
  if (!trial) return 'mayTakeMoney'
  const { payments, callsHolder } = trial
  const comes = payments.some((payment) => payment.comes)
  // What the owner has elsewhere may go to somebody else, or a right to it, which no token tells of.
  if (!comes) return 'mayTakeMoney'
  // Nobody gives money away, and behind a crumb that comes the rest may go to somebody else. Some markets count debts in
  // tokens, too, which come like any other.
  const isUnclear =
    !isListed ||
    !isFair(listed) ||
    callsHolder ||
    nameless.some(({ payment }) => isBurnt(payment) || (payment.comes && !payment.isCollectible))
  return isUnclear ? 'mayPayOut' : undefined
}
