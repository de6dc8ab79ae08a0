/*
 * Builds a fixed table of viem chain definitions, looked up first by environment and then by
 * network, so one network key leads to the main chain or its test chain. Base and Optimism spread
 * the OP Stack settings, and Celo its own, because viem takes the special transaction and block
 * formats of these chains from there. The closing `satisfies` makes a forgotten network a type
 * error, yet keeps the exact type of each entry.
 */
import { DEFAULT_FORNO_URL } from 'src/config'
import type { Network, Testnets } from 'src/web3/networks'
import type { Chain } from 'viem'
import { chainConfig as celoChain } from 'viem/celo'
import { chainConfig as opStackChain } from 'viem/op-stack'

/**
 * The symbol falls back to the name: `coin('POL')` gives "POL" for both, `coin('Ether', 'ETH')`
 * keeps them apart. With 18 decimals, one coin is 10^18 of its smallest units.
 */
const coin = (name: string, symbol = name) => ({ name, symbol, decimals: 18 })
/**
 * Wraps one URL in the list that viem expects; its `http()` transport uses the first entry when it
 * is given no URL.
 */
const rpc = (url: string) => ({ default: { http: [url] } })

// Written out here, because the library's own list loads hundreds of chains.
const celo = { ...celoChain, nativeCurrency: coin('CELO'), rpcUrls: rpc(DEFAULT_FORNO_URL) }

/** The chains of both environments, as the EVM client wants them defined. */
export const chains = {
  mainnet: {
    celo: { ...celo, id: 42220, name: 'Celo' },
    ethereum: {
      id: 1,
      name: 'Ethereum',
      nativeCurrency: coin('Ether', 'ETH'),
      rpcUrls: rpc('https://eth.merkle.io'),
    },
    arbitrum: {
      id: 42161,
      name: 'Arbitrum One',
      nativeCurrency: coin('Ether', 'ETH'),
      rpcUrls: rpc('https://arb1.arbitrum.io/rpc'),
    },
    optimism: {
      ...opStackChain,
      id: 10,
      name: 'OP Mainnet',
      nativeCurrency: coin('Ether', 'ETH'),
      rpcUrls: rpc('https://mainnet.optimism.io'),
    },
    'polygon-pos': {
      id: 137,
      name: 'Polygon',
      nativeCurrency: coin('POL'),
      rpcUrls: rpc('https://polygon-rpc.com'),
    },
    base: {
      ...opStackChain,
      id: 8453,
      name: 'Base',
      nativeCurrency: coin('Ether', 'ETH'),
      rpcUrls: rpc('https://mainnet.base.org'),
    },
  },
  alfajores: {
    celo: { ...celo, id: 44787, name: 'Alfajores', testnet: true },
    ethereum: {
      id: 11155111,
      name: 'Sepolia',
      nativeCurrency: coin('Sepolia Ether', 'ETH'),
      rpcUrls: rpc('https://sepolia.drpc.org'),
      testnet: true,
    },
    arbitrum: {
      id: 421614,
      name: 'Arbitrum Sepolia',
      nativeCurrency: coin('Arbitrum Sepolia Ether', 'ETH'),
      rpcUrls: rpc('https://sepolia-rollup.arbitrum.io/rpc'),
      testnet: true,
    },
    optimism: {
      ...opStackChain,
      id: 11155420,
      name: 'OP Sepolia',
      nativeCurrency: coin('Sepolia Ether', 'ETH'),
      rpcUrls: rpc('https://sepolia.optimism.io'),
      testnet: true,
    },
    'polygon-pos': {
      id: 80002,
      name: 'Polygon Amoy',
      nativeCurrency: coin('POL'),
      rpcUrls: rpc('https://rpc-amoy.polygon.technology'),
      testnet: true,
    },
    base: {
      ...opStackChain,
      id: 84532,
      name: 'Base Sepolia',
      nativeCurrency: coin('Sepolia Ether', 'ETH'),
      rpcUrls: rpc('https://sepolia.base.org'),
      testnet: true,
    },
  },
} satisfies Record<Testnets, Record<Network, Chain>>
