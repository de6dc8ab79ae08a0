import type { Action } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import { runSaga, stdChannel } from 'redux-saga'
import { activeScreenChanged } from 'src/app/actions'
import { bidaliPaymentRequested } from 'src/fiatExchanges/actions'
import { bidaliPaymentRequest } from 'src/fiatExchanges/bidaliSaga'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { RecipientType } from 'src/recipients/types'
import { sendPayment, sendPaymentFailure, sendPaymentSuccess } from 'src/send/actions'
import { resetStore, store } from 'testing/store'
import { holding, localToken } from 'testing/tokens'

jest.mock('src/navigator/NavigationService', () => ({ navigate: jest.fn() }))

const SHOP = `0x${'ab'.repeat(20)}`
const cusd = localToken('cUSD')
const { tokenId } = cusd
const amount = new BigNumber(5)
const confirmation = 'SendConfirmationModal-1'

const pay = (address: string) =>
  sendPayment(
    amount,
    tokenId,
    null,
    { address, recipientType: RecipientType.Address },
    true,
    {} as never,
    confirmation
  )
const paid = sendPaymentSuccess({ confirmation, amount, tokenId })
const otherPaid = sendPaymentSuccess({ confirmation: 'SendConfirmation-2', amount, tokenId })
const failed = sendPaymentFailure({ confirmation })
const back = activeScreenChanged(Screens.BidaliScreen)

const told: string[] = []
const charge = (address: string, currency = 'cusd', about = '') =>
  bidaliPaymentRequested(
    address,
    '5',
    currency,
    'A card',
    'charge',
    () => told.push(`${about}sent`),
    () => told.push(`${about}cancelled`)
  )

/** Gives what the page is told. */
async function request(currency: string, steps: Action[]) {
  resetStore(holding(cusd))
  jest.mocked(navigate).mockClear()
  told.length = 0
  const channel = stdChannel<Action>()
  const run = runSaga(
    { ...store, channel, onError: () => {} },
    bidaliPaymentRequest,
    charge(SHOP, currency)
  )
  for (const step of steps) channel.put(store.dispatch(step))
  await run.toPromise()
  return told
}

test.each([
  ['is paid', [pay(SHOP), back, paid], 'sent'],
  ['is paid at the second try', [pay(SHOP), failed, pay(SHOP), paid], 'sent'],
  ['is left', [back], 'cancelled'],
  ['fails and is left', [pay(SHOP), failed, back], 'cancelled'],
  ['is left and then fails', [pay(SHOP), back, failed], 'cancelled'],
  ['fails while another payment is made', [pay(SHOP), otherPaid, failed, back], 'cancelled'],
  ['gives way to a payment to somebody else', [pay(`0x${'cd'.repeat(20)}`), paid], 'cancelled'],
])('a gift card that %s', async (_, steps, outcome) => {
  expect(await request('cusd', steps)).toEqual([outcome])
  expect(jest.mocked(navigate).mock.calls).toMatchObject([
    [Screens.SendConfirmationModal, { transactionData: { tokenId, tokenAmount: amount } }],
  ])
  const known = store.getState().identity.addressToDisplayName[SHOP]
  expect(known?.name).toBe(outcome === 'sent' ? 'Bidali' : undefined)
})

test('a card that is asked for while another is being paid is the one whose end the page hears', async () => {
  const other = `0x${'cd'.repeat(20)}`
  const next = charge(other, 'cusd', 'the next is ')
  const isIgnored = charge(other, 'cusd', 'too early: ')
  const leave = activeScreenChanged(Screens.SendConfirmationModal)
  expect(await request('cusd', [leave, pay(SHOP), isIgnored, back, next, paid, back])).toEqual([
    'the next is cancelled',
  ])
  expect(navigate).toHaveBeenCalledTimes(2)
  expect(store.getState().identity.addressToDisplayName[SHOP]?.name).toBe('Bidali')
})

test('a currency that the wallet does not spend opens no confirmation', async () => {
  await expect(request('BTC', [])).rejects.toThrow('Unsupported payment currency from Bidali: BTC')
  expect(navigate).not.toHaveBeenCalled()
})
