/*
 * Runs payments through one started app and checks when the store stops counting each as under
 * way. `pay` listens to the store, dispatches the start actions and resolves with the balance
 * known at that moment. The tests share the app and its wallet, so each reads its own balance
 * first.
 */
import { FETCH_TIMEOUT_DURATION } from 'src/config'
import { isPayingSelector } from 'src/transactions/selectors'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'
import { localToken } from 'testing/tokens'
import { until } from 'testing/until'
import { waysToPay } from 'testing/waysToPay'
import { parseEther } from 'viem'

const { tokenId } = localToken('CELO')
let app: AppWithWallet

const balance = () => Number(app.state().tokens.tokenBalances[tokenId]?.balance)

beforeAll(async () => {
  app = await startAppWithWallet()
  await until(balance)
})
afterEach(() => void jest.useRealTimers())

/** Pays 1 CELO, and gives the balance that the wallet knows when the next payment may begin. */
async function pay(way: string, meanwhile?: () => Promise<void>) {
  const from = app.wallet.address
  const value = `${parseEther('1')}`
  const fees = { gas: '21000', maxFeePerGas: '100000000000', maxPriorityFeePerGas: '1' }
  const { start } = waysToPay[way]!(`0x${'ab'.repeat(20)}`, {
    from,
    to: `0x${'cd'.repeat(20)}`,
    value,
    ...fees,
  })
  // Subscribed before the dispatch, or the start could be missed. `wasPaying` keeps updates that
  // come before the payment from ending the wait.
  const ended = new Promise<number>((resolve) => {
    let wasPaying = false
    const stopListening = app.store.subscribe(() => {
      const isPaying = isPayingSelector(app.state())
      if (wasPaying && !isPaying) {
        stopListening()
        resolve(balance())
      }
      wasPaying = isPaying
    })
  })
  for (const action of start) app.dispatch(action)
  await meanwhile?.()
  return ended
}

test.each(['send', 'swap', 'claim link made', 'reward'])(
  'after a payment (%s) the next one begins with what it has left',
  async (way) => {
    const before = balance()
    // Not exactly 1 less, as a fee may come off too: 21000 gas at 100 gwei is 0.0021 CELO.
    expect(await pay(way)).toBeLessThanOrEqual(before - 1)
  }
)

test('a service that never tells the balances holds no payment up for long', async () => {
  const { fetch } = globalThis
  let isAsked = false
  jest.spyOn(globalThis, 'fetch').mockImplementation((url, init) => {
    if (!`${init?.body}`.includes('FetchUserBalances')) return fetch(url, init)
    isAsked = true
    return new Promise(() => {})
  })
  // The faked clock still runs with real time, so polling goes on.
  jest.useFakeTimers({ advanceTimers: true })
  const before = balance()
  const left = await pay('swap', async () => {
    // Advanced any earlier, the clock would miss the timeout of a request not yet made.
    await until(() => isAsked)
    expect(isPayingSelector(app.state())).toBe(true)
    jest.advanceTimersByTime(FETCH_TIMEOUT_DURATION)
  })
  // Unchanged, since no answer brought the new balance.
  expect(left).toBe(before)
})
