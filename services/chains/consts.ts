import type { Address } from 'viem'

/** Holds the money that new wallets get. */
export const FAUCET: Address = '0xfa0ce700000000000000000000000000000000fa'
/** Price of a unit of gas on every chain, in the native coin. */
export const BASE_FEE = 5_000_000_000n
