import { LocalCurrencyCode } from 'src/localCurrency/consts'
import PositionItem from 'src/positions/PositionItem'
import type { Position } from 'src/positions/types'
import { draw } from 'testing/draw'
import { holding, localToken } from 'testing/tokens'

const { USD } = LocalCurrencyCode

test('a position shows as no more than it is', async () => {
  const dollar = localToken('cUSD', { priceUsd: '1' })
  const position = {
    ...dollar,
    type: 'app-token',
    appName: 'Harbor',
    balance: '29.996',
    priceUsd: '1',
    displayProps: { title: 'Pool', description: 'Lent', imageUrl: '' },
    tokens: [{ ...dollar, balance: '29.996' }],
  } as unknown as Position
  const state = {
    ...holding(dollar),
    localCurrency: { usdToLocalRate: '1', fetchedCurrencyCode: USD, preferredCurrencyCode: USD },
  }
  await draw(<PositionItem position={position} />, { state })
  expect(document.body.textContent).toContain('$29.9929.99 cUSD')
})
