import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { Screens } from 'src/navigator/Screens'
import * as transactions from 'src/swap/swapTransactions'
import * as receipts from 'src/transactions/waitForReceipt'
import { control } from 'testing/control'
import { drawScreen } from 'testing/drawScreen'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'
import { localToken } from 'testing/tokens'
import { until } from 'testing/until'

const { tokenId: fromTokenId, networkId } = localToken('cUSD')
const { tokenId: toTokenId } = localToken('cEUR')
let app: AppWithWallet

beforeAll(async () => {
  app = await startAppWithWallet()
  await until(() => Number(app.state().tokens.tokenBalances[fromTokenId]?.balance))
})
afterEach(() => jest.restoreAllMocks())

const open = () =>
  drawScreen(Screens.SwapScreenWithBack, { fromTokenId, toTokenId }, { store: app.store })
const type = async (value: string) =>
  fireEvent.change(await screen.findByTestId('SwapScreen/From/Input'), { target: { value } })
const promised = () => screen.getByTestId<HTMLInputElement>('SwapScreen/To/Input').value
const canConfirm = () =>
  screen.getByTestId('SwapScreen/Confirm').getAttribute('aria-disabled') !== 'true'
const untilQuote = () => waitFor(() => expect(canConfirm()).toBe(true))

test('a quote that comes after that for a later amount changes nothing', async () => {
  const { prepareSwapTransactions } = transactions
  let release: (() => void) | undefined
  jest.spyOn(transactions, 'prepareSwapTransactions').mockImplementationOnce(async (...args) => {
    const prepared = await prepareSwapTransactions(...args)
    await new Promise<void>((resolve) => {
      release = resolve
    })
    return prepared
  })
  await open()
  await type('90')
  await waitFor(() => expect(release).toBeDefined())
  await type('2')
  await untilQuote()
  const forTwo = promised()

  await act(async () => release?.())
  expect([promised(), canConfirm()]).toEqual([forTwo, true])
})

// The last test: it stops the chain.
test('a swap that is still pending when the wait ends is neither a failure nor complete', async () => {
  const track = jest.spyOn(AppAnalytics, 'track')
  const { waitForReceipt } = receipts
  jest
    .spyOn(receipts, 'waitForReceipt')
    .mockImplementation((id, hash) => waitForReceipt(id, hash, 300))
  await open()
  await type('5')
  await untilQuote()
  await control(app.services, '/blockTime', { networkId, milliseconds: 600_000 })
  fireEvent.click(screen.getByTestId('SwapScreen/Confirm'))

  await waitFor(() => expect(app.state().swap.currentSwap?.status).not.toBe('started'))
  expect(app.state().swap).toMatchObject({ currentSwap: { status: 'idle' }, lastSwapped: [] })
  expect(track.mock.calls.filter(([name]) => name.startsWith('swap_execute'))).toEqual([])
  expect(app.state().transactions.standbyTransactions).toMatchObject([
    { type: 'SWAP_TRANSACTION', status: 'Pending', outAmount: { value: '5' } },
    { type: 'APPROVAL', status: 'Pending', approvedAmount: '5' },
  ])
})
