import PositionItem from 'src/positions/PositionItem'
import RewardCard from 'src/positions/rewards/RewardCard'
import type { ClaimablePosition, Position } from 'src/positions/types'
import { draw } from 'testing/draw'
import { holding, localToken } from 'testing/tokens'

/** A token that is worth less than the money that its name promises. */
const dollar = localToken('cUSD', { priceUsd: '0.99' })

test('a position shows as no more than it is', async () => {
  const position = {
    ...dollar,
    type: 'app-token',
    appName: 'Harbor',
    balance: '29.996',
    priceUsd: '1',
    displayProps: { title: 'Pool', description: 'Lent', imageUrl: '' },
    tokens: [{ ...dollar, balance: '29.996' }],
  } as unknown as Position
  await draw(<PositionItem position={position} />, { state: holding(dollar) })
  expect(document.body.textContent).toContain('$29.9929.99 cUSD')
})

test('a reward shows what its tokens are worth', async () => {
  const reward = {
    appName: 'Harbor',
    displayProps: {},
    claimableShortcut: { claimableTokens: [{ symbol: 'GEM', balance: '200', priceUsd: '5' }] },
  } as unknown as ClaimablePosition
  await draw(<RewardCard reward={reward} onClaim={() => {}} />, { state: holding(dollar) })
  expect(document.body.textContent).toContain('200.00 GEM$1,000.00')
})
