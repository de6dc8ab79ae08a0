import BigNumber from 'bignumber.js'
import { type Address, decodeFunctionResult, encodeFunctionData, formatUnits, type Hex } from 'viem'
import type { Chain } from '../chains/chain'
import { networks, type Token, tokenId } from '../tokens'
import { POOL, type Pool, poolAbi, poolId, shareOf } from './pools'

/** How a pool stands now, and what one owner has in it. In smallest units, but for the price. */
export async function readPool(chain: Chain, owner: Address) {
  const call = { abi: poolAbi, functionName: 'read' } as const
  const now = BigInt(Math.floor(Date.now() / 1000))
  const data = await chain.request<Hex>('eth_call', [
    { to: POOL, data: encodeFunctionData({ ...call, args: [owner, now] }) },
    'latest',
  ])
  const [price, supply, shares, cost, rewards] = decodeFunctionResult({ ...call, data })
  return { price: formatUnits(price / 10n ** 9n, 18), supply, shares, cost, rewards }
}

type Standing = Awaited<ReturnType<typeof readPool>>

const whole = (units: bigint, decimals = 18) => new BigNumber(formatUnits(units, decimals))

const holding = (token: Token, balance: BigNumber) => ({
  type: 'base-token',
  tokenId: tokenId(token),
  networkId: token.networkId,
  address: token.address,
  symbol: token.symbol,
  decimals: token.decimals,
  balance: balance.decimalPlaces(token.decimals).toFixed(),
  priceUsd: `${token.priceUsd}`,
})

const rewardsId = (pool: Pool) => `${poolId(pool)}:rewards`

export const shortcutIdsOf = ({ reward }: Pool) => [
  'deposit',
  'swap-deposit',
  'withdraw',
  ...(reward ? ['claim-rewards'] : []),
]

function inApp({ appId, appName, networkId }: Pool, ids: string[], title: string, origin: string) {
  return {
    appId,
    appName,
    networkId,
    address: POOL,
    displayProps: {
      title,
      description: `On ${networks[networkId].name}`,
      imageUrl: `${origin}/icons/${appId}.svg`,
      manageUrl: `${origin}/about/${appId}`,
    },
    availableShortcutIds: ids,
    shortcutTriggerArgs: Object.fromEntries(ids.map((id) => [id, { positionAddress: POOL }])),
  }
}

/** The owner's shares, which may be none, and what is to be said of the pool. */
export function sharePosition(pool: Pool, standing: Standing, origin: string) {
  const { asset, reward, appId, yieldPercent } = pool
  const share = shareOf(pool, Number(standing.price))
  const value = whole(standing.shares).times(standing.price)
  const earned = BigNumber.max(0, value.minus(whole(standing.cost, asset.decimals)))
  const line = (label: string, token: Token) => ({ label, tokenId: tokenId(token) })
  const earningItems: object[] = [
    { ...line('Earnings', asset), amount: earned.toFixed(18), includedInPoolBalance: true },
  ]
  const yieldRates = [{ ...line('Earnings APY', asset), percentage: yieldPercent }]
  if (reward) {
    const amount = formatUnits(standing.rewards, reward.token.decimals)
    const percentage = (100 * reward.perYear * reward.token.priceUsd) / share.priceUsd
    earningItems.push({ ...line('Rewards', reward.token), amount })
    yieldRates.push({ ...line('Rewards APY', reward.token), percentage: +percentage.toFixed(2) })
  }
  const shortcutIds = shortcutIdsOf(pool).filter((id) => id !== 'claim-rewards')
  return {
    ...holding(share, whole(standing.shares)),
    ...inApp(pool, shortcutIds, `${asset.symbol} pool`, origin),
    type: 'app-token',
    positionId: poolId(pool),
    pricePerShare: [standing.price],
    tokens: [holding(asset, value)],
    dataProps: {
      depositTokenId: tokenId(asset),
      withdrawTokenId: poolId(pool),
      rewardsPositionIds: reward && [rewardsId(pool)],
      earningItems: pool.details.cantSeparateCompoundedInterest ? [] : earningItems,
      yieldRates,
      dailyYieldRatePercentage: 100 * ((1 + yieldPercent / 100) ** (1 / 365) - 1),
      tvl: whole(standing.supply).times(share.priceUsd).toFixed(2),
      contractCreatedAt: pool.openedAt,
      manageUrl: `${origin}/about/${appId}`,
      termsUrl: pool.hasTerms ? `${origin}/about/${appId}-terms` : undefined,
      ...pool.details,
    },
  }
}

/** What the owner has in the pool: shares, and rewards that wait. */
export function heldPositions(pool: Pool, standing: Standing, origin: string) {
  const positions: object[] = standing.shares ? [sharePosition(pool, standing, origin)] : []
  if (pool.reward && standing.rewards) {
    const { token } = pool.reward
    const amount = whole(standing.rewards, token.decimals)
    positions.push({
      ...inApp(pool, ['claim-rewards'], `${token.symbol} rewards`, origin),
      type: 'contract-position',
      positionId: rewardsId(pool),
      tokens: [{ ...holding(token, amount), category: 'claimable' }],
      balanceUsd: amount.times(token.priceUsd).toFixed(),
    })
  }
  return positions
}
