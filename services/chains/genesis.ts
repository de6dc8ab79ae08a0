/*
 * Describes the starting state of the chains as plain data. `contractsOf` turns a token into its
 * contract or, for a native coin, the faucet's balance, and adds what paying fees in it needs.
 * `genesis` joins these with a fee oracle for each network in `OP_STACK`. Nothing is written here:
 * `place` picks the placements of its chain and turns them into code, balances and storage.
 */
import { type Address, parseUnits } from 'viem'
import CeloToken from '../contracts/artifacts/CeloToken.json'
import FeeCurrencyAdapter from '../contracts/artifacts/FeeCurrencyAdapter.json'
import GasPriceMinimum from '../contracts/artifacts/GasPriceMinimum.json'
import GasPriceOracle from '../contracts/artifacts/GasPriceOracle.json'
import Tether from '../contracts/artifacts/Tether.json'
import TokenContract from '../contracts/artifacts/Token.json'
import type { Placement } from '../contracts/placement'
import type { Service } from '../service'
import { celo, feeCurrencyOf, type NetworkId, OP_STACK, type Token, tokens } from '../tokens'
import { BASE_FEE, FAUCET } from './consts'

export const GAS_PRICE_MINIMUM: Address = '0xd0bf87a5936ee17014a057143a494dc5c5d51e5e'
/** What the chains in `OP_STACK` ask for a byte, in the smallest unit of their own coin. */
export const L1_FEE_PER_BYTE = 100_000_000_000n

const SUPPLY = '1000000000'

/** What one unit of gas costs in a token that pays for it, in 18 decimals. */
export const inFeeCurrency = (price: bigint, { priceUsd }: Token) =>
  (price * BigInt(celo.priceUsd * 1000)) / BigInt(Math.round(priceUsd * 1000))

/**
 * Either artifact needs a slot of its own for each variable that `tokenContract` writes, or
 * `slotOf` throws.
 */
export const codeOf = (symbol: string) => (symbol === 'USDT' ? Tether : TokenContract)

/** A token, all of which one holder has. */
export function tokenContract(
  { networkId, address, name, symbol, decimals }: Omit<Token, 'priceUsd' | 'gift'>,
  holder = FAUCET,
  amount = SUPPLY
): Placement {
  // With 6 decimals the default amount becomes 10^15 units. Supply and balance get the same
  // number, so they agree.
  const supply = parseUnits(amount, decimals)
  return {
    networkId,
    address: address!,
    contract: codeOf(symbol),
    storage: [
      ['name', name],
      ['symbol', symbol],
      ['decimals', decimals],
      ['totalSupply', supply],
      ['balanceOf', supply, holder],
    ],
  }
}

function contractsOf(token: Token): Placement[] {
  const { networkId, address, decimals, feeCurrencyAdapterAddress } = token
  const placements: Placement[] = [
    token.isNative
      ? { networkId, address: FAUCET, balance: parseUnits(SUPPLY, decimals) }
      : tokenContract(token),
  ]
  // Compared by identity: a copy of `celo` would miss this contract.
  if (token === celo) {
    placements.push({ networkId, address: address!, contract: CeloToken })
  }
  if (feeCurrencyAdapterAddress) {
    // `unit` scales up to 18 decimals: for a token with 6 it is 10^12. More than 18 would make the
    // exponent negative, which throws.
    placements.push({
      networkId,
      address: feeCurrencyAdapterAddress,
      contract: FeeCurrencyAdapter,
      storage: [
        ['adaptedToken', address!],
        ['unit', 10n ** BigInt(18 - decimals)],
      ],
    })
  }
  const feeCurrency = token === celo ? address : feeCurrencyOf(token)
  if (feeCurrency) {
    // Tokens of one network share this address. `place` merges the repeated code writes, and the
    // mapping keeps a price for each currency. If Celo cost $0.50 and the token $1, 5,000,000,000
    // would become 2,500,000,000.
    placements.push({
      networkId,
      address: GAS_PRICE_MINIMUM,
      contract: GasPriceMinimum,
      storage: [['getGasPriceMinimum', inFeeCurrency(BASE_FEE, token), feeCurrency]],
    })
  }
  return placements
}

const feeOracle = (networkId: NetworkId): Placement => ({
  networkId,
  address: '0x420000000000000000000000000000000000000f',
  contract: GasPriceOracle,
  storage: [['feePerByte', L1_FEE_PER_BYTE]],
})

/** The tokens, what their fees need, and the faucet's money. */
export const genesis = (): Service => ({
  contracts: [...tokens.flatMap(contractsOf), ...OP_STACK.map(feeOracle)],
})
