import { type Address, parseAbi, parseUnits, zeroAddress } from 'viem'
import PoolContract from '../contracts/artifacts/Pool.json'
import TokenContract from '../contracts/artifacts/Token.json'
import type { Placement } from '../contracts/placement'
import { EXCHANGE } from '../swap/exchange'
import { type NetworkId, type Token, tokensOf } from '../tokens'

/** The same on every chain that has a pool. */
export const POOL: Address = '0x9001000000000000000000000000000000009001'

export const poolAbi = parseAbi([
  'function deposit(uint256 assets, address owner)',
  'function swapAndDeposit(address sell, uint256 sellAmount, uint256 assets) payable',
  'function withdraw(uint256 shares)',
  'function claim()',
  'function grant(address owner, uint256 reward)',
  'function skip(uint256 time)',
  'function balanceOf(address owner) view returns (uint256)',
  'function read(address owner, uint256 time) view returns (uint256 price, uint256 supply, uint256 shares, uint256 cost, uint256 rewards)',
])

export interface Pool {
  appId: string
  appName: string
  networkId: NetworkId
  asset: Token
  /** By how many percent a share's price grows in a year. */
  yieldPercent: number
  /** `perYear` in whole tokens for one share. */
  reward?: { token: Token; perYear: number }
  openedAt: string
  /** The shares of all other depositors. */
  otherShares: string
  /** What else the app is told of it. */
  details: Record<string, unknown>
  hasTerms?: boolean
}

const on = (networkId: NetworkId, symbol: string) =>
  tokensOf(networkId).find((token) => token.symbol === symbol)!

const safety = (level: string, ...risks: [isPositive: boolean, string, string][]) => ({
  level,
  risks: risks.map(([isPositive, title, category]) => ({ isPositive, title, category })),
})

export const pools: Pool[] = [
  {
    appId: 'harbor',
    appName: 'Harbor',
    networkId: 'arbitrum-sepolia',
    asset: on('arbitrum-sepolia', 'USDC'),
    yieldPercent: 4.5,
    reward: { token: on('arbitrum-sepolia', 'HBR'), perYear: 0.04 },
    openedAt: '2023-03-01T00:00:00.000Z',
    otherShares: '2400000',
    hasTerms: true,
    details: {
      claimType: 'rewards',
      safety: safety(
        'high',
        [true, 'Its contracts have been audited', 'Platform'],
        [true, 'Holds one stablecoin', 'Asset']
      ),
    },
  },
  {
    appId: 'orchard',
    appName: 'Orchard',
    networkId: 'celo-alfajores',
    asset: on('celo-alfajores', 'cUSD'),
    yieldPercent: 6,
    reward: { token: on('celo-alfajores', 'CELO'), perYear: 0.03 },
    openedAt: '2024-01-15T00:00:00.000Z',
    otherShares: '380000',
    hasTerms: true,
    details: {
      claimType: 'earnings',
      withdrawalIncludesClaim: true,
      safety: safety(
        'medium',
        [true, 'Holds one stablecoin', 'Asset'],
        [false, 'Its owners can change its rules', 'Platform']
      ),
    },
  },
  // No new wallet has its token, so the way in is a swap.
  {
    appId: 'lantern',
    appName: 'Lantern',
    networkId: 'base-sepolia',
    asset: on('base-sepolia', 'DAI'),
    yieldPercent: 11.2,
    openedAt: '2024-11-20T00:00:00.000Z',
    otherShares: '52000',
    details: {
      claimType: 'earnings',
      cantSeparateCompoundedInterest: true,
      safety: safety(
        'low',
        [false, 'Its contracts have not been audited', 'Platform'],
        [false, 'Few people have put money in', 'Size']
      ),
    },
  },
]

/** The pool's id, which is also the token id of its share. */
export const poolId = ({ networkId }: Pool) => `${networkId}:${POOL}`

/** @param price how many of the asset a share is worth */
export const shareOf = ({ networkId, appId, appName, asset }: Pool, price: number): Token => ({
  networkId,
  address: POOL,
  symbol: `${appId[0]}${asset.symbol}`,
  name: `${appName} ${asset.symbol}`,
  decimals: 18,
  priceUsd: asset.priceUsd * price,
  gift: '0',
})

const STOCK = '10000000'
const HOURS_A_YEAR = 365 * 24

function stockOf({ networkId, address, decimals, isNative }: Token): Placement {
  const stock = parseUnits(STOCK, decimals)
  return isNative
    ? { networkId, address: POOL, balance: stock }
    : {
        networkId,
        address: address!,
        contract: TokenContract,
        storage: [['balanceOf', stock, POOL]],
      }
}

export const poolContracts = pools.flatMap((pool): Placement[] => {
  const { networkId, asset, reward } = pool
  const perSecond = Math.expm1(Math.log1p(pool.yieldPercent / 100) / (HOURS_A_YEAR * 3600))
  const perHour = reward ? (reward.perYear / HOURS_A_YEAR) * 10 ** reward.token.decimals : 0
  return [
    {
      networkId,
      address: POOL,
      contract: PoolContract,
      storage: [
        ['asset', asset.address!],
        ['rewardToken', reward?.token.address ?? zeroAddress],
        ['exchange', EXCHANGE],
        ['unit', 10n ** BigInt(18 - asset.decimals)],
        ['openedAt', Date.parse(pool.openedAt) / 1000],
        ['growth', 10n ** 27n + BigInt(Math.round(perSecond * 1e27))],
        ['rewardRate', Math.round(perHour)],
        ['totalSupply', parseUnits(pool.otherShares, 18)],
      ],
    },
    stockOf(asset),
    ...(reward ? [stockOf(reward.token)] : []),
  ]
})
