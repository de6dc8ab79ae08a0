import { act, screen } from '@testing-library/react'
import { paymentBegan, paymentEnded } from 'src/transactions/slice'
import { control } from 'testing/control'
import type { AppWithWallet } from 'testing/startApp'
import { until } from 'testing/until'
import { numberToHex } from 'viem'
import { parseTransaction } from 'viem/celo'

/** Per gas: a hundred times that of the local chains. */
export const RISEN_PRICE = 10n ** 12n

/**
 * With a review open that would pay on Celo: another payment runs, as the review says, and gas gets dearer meanwhile.
 * Gives the price that is signed when the user then pays.
 */
export async function priceOfNextPayment(
  { services, dispatch, state }: AppWithWallet,
  pay: () => unknown
) {
  const outgoing = () => state().transactions.outgoingTransactions
  const earlier = outgoing().map(({ hash }) => hash)
  act(() => void dispatch(paymentBegan('another')))
  await screen.findAllByText(/^Your last transaction is still on its way/)
  const body = { jsonrpc: '2.0', id: 1, result: numberToHex(RISEN_PRICE) }
  const path = '/rpc/celo-alfajores'
  // The review may ask more than once, as when a balance has just changed.
  await control(services, '/next', { path, about: 'eth_gasPrice', body, isLasting: true })
  act(() => void dispatch(paymentEnded('another')))
  await pay()
  const { bytes } = await until(() => outgoing().find(({ hash }) => !earlier.includes(hash)))
  await control(services, '/asBefore', { path })
  return parseTransaction(bytes as `0x02${string}`).maxFeePerGas
}
