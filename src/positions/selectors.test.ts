import { experiments } from 'src/platform/experiments'
import {
  getClaimableRewardId,
  positionsWithBalanceSelector,
  positionsWithClaimableRewardsSelector,
  totalPositionsBalanceUsdSelector,
} from 'src/positions/selectors'
import {
  fetchPositionsSuccess,
  fetchShortcutsSuccess,
  triggerShortcut,
  triggerShortcutSuccess,
} from 'src/positions/slice'
import type { Position, PositionToken, Shortcut } from 'src/positions/types'
import { rootReducer } from 'src/root/rootReducer'
import type { StoreState } from 'src/store/StoreState'
import { setTokenBalances } from 'src/tokens/slice'
import { NetworkId } from 'src/web3/networks'

const networkId = NetworkId['celo-alfajores']

const token = (balance: string, details: Partial<PositionToken> = {}) =>
  ({ type: 'base-token', balance, ...details }) as PositionToken

const position = (positionId: string, details: Partial<Position>) =>
  ({
    type: 'contract-position',
    positionId,
    appId: 'app',
    networkId,
    address: '0xpool',
    availableShortcutIds: ['claim'],
    tokens: [token('1')],
    balanceUsd: '10',
    ...details,
  }) as Position

const share = (positionId: string, details: object) =>
  position(positionId, { type: 'app-token', balance: '2', priceUsd: '3', ...details } as object)

const claim: Shortcut = { id: 'claim', appId: 'app', networkIds: [networkId], category: 'claim' }

const after = (positions: Position[], ...actions: Parameters<typeof rootReducer>[1][]) =>
  [fetchPositionsSuccess({ positions, earnPositionIds: [], fetchedAt: 1 }), ...actions].reduce(
    rootReducer,
    undefined as StoreState | undefined
  )!

beforeEach(() => experiments.overrideGate('show_positions', true))

test('the total leaves out positions without balance and shares that the token list already counts', () => {
  const state = after(
    [
      position('held', {}),
      position('of unknown value', { balanceUsd: undefined }),
      position('empty', { tokens: [token('0')] }),
      share('share', { tokenId: `${networkId}:0xshare` }),
      share('listed', { tokenId: `${networkId}:0xlisted` }),
    ],
    setTokenBalances({
      [`${networkId}:0xlisted`]: {
        tokenId: `${networkId}:0xlisted`,
        networkId,
        address: '0xlisted',
        symbol: 'LP',
        name: 'LP',
        decimals: 18,
        balance: '2',
      },
    })
  )
  const shown = positionsWithBalanceSelector(state).map(({ positionId }) => positionId)
  expect(shown).toEqual(['held', 'of unknown value', 'share', 'listed'])
  expect(totalPositionsBalanceUsdSelector(state)?.toNumber()).toBe(16)
  // Any other change of the state computes nothing anew.
  expect(positionsWithBalanceSelector({ ...state })).toBe(positionsWithBalanceSelector(state))

  experiments.overrideGate('show_positions', false)
  expect(positionsWithBalanceSelector({ ...state })).toEqual([])
  expect(totalPositionsBalanceUsdSelector({ ...state })).toBeNull()
})

test('a reward is one that its app can claim there, at any depth; a grown reward can be claimed anew', () => {
  const claimable = (balance: string) => token(balance, { category: 'claimable' })
  const withReward = position('reward', {
    tokens: [
      claimable('1.5'),
      claimable('0'),
      token('1', { type: 'app-token', tokens: [claimable('0.25')] }),
    ],
  })
  const positions = [
    withReward,
    position('nothing to claim', {}),
    position('other app', { appId: 'other', tokens: withReward.tokens }),
    position('other network', { networkId: NetworkId['base-sepolia'], tokens: withReward.tokens }),
    position('not offered', { availableShortcutIds: [], tokens: withReward.tokens }),
  ]
  const state = after(
    positions,
    fetchShortcutsSuccess([claim, { ...claim, id: 'deposit', category: 'deposit' }])
  )
  const [reward, ...others] = positionsWithClaimableRewardsSelector(state)
  expect(others).toEqual([])
  expect(reward).toMatchObject({ positionId: 'reward', status: 'idle' })

  const id = getClaimableRewardId('0xpool', reward!.claimableShortcut)
  expect(id).toBe('claim-0xpool-1.75')
  const data = { address: '0x', appId: 'app', networkId, shortcutId: 'claim' }
  const claimed = [
    triggerShortcut({
      id,
      appName: 'App',
      appImage: '',
      data: { ...data, positionId: 'reward', positionAddress: '0xpool' },
    }),
    triggerShortcutSuccess({ id, transactions: [] }),
  ].reduce(rootReducer, state)
  expect(positionsWithClaimableRewardsSelector(claimed)[0]?.status).toBe('pendingAccept')

  const grown = { ...withReward, tokens: [claimable('1.8')] }
  const later = rootReducer(
    claimed,
    fetchPositionsSuccess({ positions: [grown], earnPositionIds: [], fetchedAt: 2 })
  )
  expect(positionsWithClaimableRewardsSelector(later)[0]?.status).toBe('idle')
})
