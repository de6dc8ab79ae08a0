import type { Address } from 'viem'
import { Refusal } from './http'

/** The six local chains and what is worth something on them. */
export const networks = {
  'celo-alfajores': { chainId: 44787, name: 'Celo' },
  'ethereum-sepolia': { chainId: 11155111, name: 'Ethereum' },
  'arbitrum-sepolia': { chainId: 421614, name: 'Arbitrum' },
  'op-sepolia': { chainId: 11155420, name: 'Optimism' },
  'polygon-pos-amoy': { chainId: 80002, name: 'Polygon' },
  'base-sepolia': { chainId: 84532, name: 'Base' },
} as const

export type NetworkId = keyof typeof networks
export const networkIds = Object.keys(networks) as NetworkId[]

/** The networks that also charge for a transaction's bytes. */
export const OP_STACK: NetworkId[] = ['op-sepolia', 'base-sepolia']

/** The network that a request names; any other is refused. */
export function knownNetwork(name: unknown): NetworkId {
  if (!networkIds.includes(name as NetworkId)) {
    throw new Refusal(400, `Unknown network ${name}`)
  }
  return name as NetworkId
}

export interface Token {
  networkId: NetworkId
  symbol: string
  name: string
  decimals: number
  /** Lower case. Native coins have none, except CELO, which is a contract too. */
  address?: Address
  isNative?: boolean
  priceUsd: number
  /** What a new wallet gets, in whole tokens. */
  gift: string
  isStableCoin?: boolean
  /** Pays for gas on Celo by itself, or through an adapter when it has fewer than 18 decimals. */
  isFeeCurrency?: boolean
  feeCurrencyAdapterAddress?: Address
}

const ether = (networkId: NetworkId): Token => ({
  networkId,
  symbol: 'ETH',
  name: 'Ether',
  decimals: 18,
  isNative: true,
  priceUsd: 2500,
  gift: '0.1',
})

const usdc = (networkId: NetworkId, address: Address): Token => ({
  networkId,
  symbol: 'USDC',
  name: 'USDC',
  decimals: 6,
  address,
  priceUsd: 1,
  gift: '100',
  isStableCoin: true,
})

const mento = {
  networkId: 'celo-alfajores',
  decimals: 18,
  isStableCoin: true,
  isFeeCurrency: true,
} as const

export const celo: Token = {
  networkId: 'celo-alfajores',
  symbol: 'CELO',
  name: 'Celo native asset',
  decimals: 18,
  address: '0xf194afdf50b03e69bd7d057c1aa9e10c9954e4c9',
  isNative: true,
  priceUsd: 0.5,
  gift: '20',
}

/** Each network's own coin first, which pays its fees. */
const tokensByNetwork: Record<NetworkId, [Token, ...Token[]]> = {
  'celo-alfajores': [
    celo,
    {
      ...mento,
      symbol: 'cUSD',
      name: 'Celo Dollar',
      address: '0x874069fa1eb16d44d622f2e0ca25eea172369bc1',
      priceUsd: 1,
      gift: '100',
    },
    {
      ...mento,
      symbol: 'cEUR',
      name: 'Celo Euro',
      address: '0x10c892a6ec43a53e45d0b916b4b7d383b1b78c0f',
      priceUsd: 1.1,
      gift: '50',
    },
    {
      ...mento,
      symbol: 'cREAL',
      name: 'Celo Brazilian Real',
      address: '0xe4d517785d091d3c54818832db6094bcc2744545',
      priceUsd: 0.18,
      gift: '200',
    },
    {
      ...usdc('celo-alfajores', '0x2f25deb3848c207fc8e0c34035b3ba7fc157602b'),
      feeCurrencyAdapterAddress: '0x4822e58de6f5e485ef90df51c41ce01721331dc0',
    },
  ],
  'ethereum-sepolia': [
    ether('ethereum-sepolia'),
    usdc('ethereum-sepolia', '0x1c7d4b196cb0c7b01d743fbc6116a902379c7238'),
    {
      ...usdc('ethereum-sepolia', '0x7169d38820dfd117c3fa1f22a697dba58d90ba06'),
      symbol: 'USDT',
      name: 'Tether USD',
    },
  ],
  'arbitrum-sepolia': [
    ether('arbitrum-sepolia'),
    usdc('arbitrum-sepolia', '0x75faf114eafb1bdbe2f0316df893fd58ce46aa4d'),
    {
      networkId: 'arbitrum-sepolia',
      symbol: 'HBR',
      name: 'Harbor Reward',
      decimals: 18,
      address: '0x4a4b040000000000000000000000000000004a4b',
      priceUsd: 0.4,
      gift: '0',
    },
  ],
  'op-sepolia': [
    ether('op-sepolia'),
    usdc('op-sepolia', '0x5fd84259d66cd46123540766be93dfe6d43130d7'),
  ],
  'polygon-pos-amoy': [
    { ...ether('polygon-pos-amoy'), symbol: 'POL', name: 'POL', priceUsd: 0.25, gift: '20' },
    usdc('polygon-pos-amoy', '0x41e94eb019c0762f9bfcf9fb1e58725bfb0e7582'),
  ],
  'base-sepolia': [
    ether('base-sepolia'),
    usdc('base-sepolia', '0x036cbd53842c5426634e7929541ec2318f3dcf7e'),
    {
      ...usdc('base-sepolia', '0xda10000000000000000000000000000000000da1'),
      symbol: 'DAI',
      name: 'Dai',
      decimals: 18,
      gift: '0',
    },
  ],
}

export const tokens = Object.values(tokensByNetwork).flat()

export const tokenId = ({ networkId, address, isNative }: Token) =>
  `${networkId}:${isNative ? 'native' : address}`

export const tokensOf = (networkId: NetworkId) => tokensByNetwork[networkId]

export const nativeTokenOf = (networkId: NetworkId) => tokensByNetwork[networkId][0]

/** The address by which Celo transactions name a token that pays for their gas. */
export const feeCurrencyOf = (token: Token) =>
  token.isFeeCurrency ? token.address : token.feeCurrencyAdapterAddress

export const feeTokenOf = (feeCurrency: string) =>
  tokens.find((token) => feeCurrencyOf(token) === feeCurrency.toLowerCase())
