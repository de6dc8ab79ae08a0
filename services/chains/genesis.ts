import {
  type Address,
  encodeAbiParameters,
  type Hex,
  keccak256,
  numberToHex,
  parseUnits,
  stringToHex,
} from 'viem'
import contracts from '../contracts/artifacts/code.json'
import { celo, feeCurrencyOf, type NetworkId, type Token, tokensOf } from '../tokens'
import type { Node } from './node'

/** Holds the money that new wallets get. */
export const FAUCET: Address = '0xfa0ce700000000000000000000000000000000fa'
export const GAS_PRICE_MINIMUM: Address = '0xd0bf87a5936ee17014a057143a494dc5c5d51e5e'
/** Price of a unit of gas on every chain, in the native coin. */
export const BASE_FEE = 5_000_000_000n

const SUPPLY = '1000000000'

type Contract = keyof typeof contracts
type Slots = { [Name in Contract]: keyof (typeof contracts)[Name]['slots'] }

const word = (value: bigint | number) => numberToHex(value, { size: 32 })

export function slotOf<Name extends Contract>(
  name: Name,
  variable: Slots[Name],
  key?: Address
): Hex {
  const slot = (contracts[name].slots as Record<string, number>)[variable as string]!
  return key
    ? keccak256(
        encodeAbiParameters([{ type: 'address' }, { type: 'uint256' }], [key, BigInt(slot)])
      )
    : word(slot)
}

/** Texts below 32 bytes stand in one slot, followed by twice their length. */
const text = (value: string) =>
  `${stringToHex(value, { size: 31 })}${(value.length * 2).toString(16).padStart(2, '0')}` as Hex

/** What one unit of gas costs in a token that pays for it, in 18 decimals. */
export const inFeeCurrency = (price: bigint, { priceUsd }: Token) =>
  (price * BigInt(celo.priceUsd * 1000)) / BigInt(Math.round(priceUsd * 1000))

/** Puts the contracts and the faucet's money on a new chain. */
export async function writeGenesis(node: Node, networkId: NetworkId) {
  const write = <Name extends Contract>(
    address: Address,
    name: Name,
    storage: [variable: Slots[Name], value: Hex, key?: Address][]
  ) => [
    node.request('anvil_setCode', [address, contracts[name].code]),
    ...storage.map(([variable, value, key]) =>
      node.request('anvil_setStorageAt', [address, slotOf(name, variable, key), value])
    ),
  ]

  const writes: Promise<unknown>[] = [
    node.request('anvil_setBalance', [FAUCET, word(parseUnits(SUPPLY, 18))]),
  ]
  for (const token of tokensOf(networkId)) {
    const { address, name, symbol, decimals, feeCurrencyAdapterAddress } = token
    if (token === celo) {
      writes.push(...write(celo.address!, 'CeloToken', []))
      writes.push(
        ...write(GAS_PRICE_MINIMUM, 'GasPriceMinimum', [
          ['getGasPriceMinimum', word(BASE_FEE), celo.address],
        ])
      )
    } else if (address) {
      const supply = word(parseUnits(SUPPLY, decimals))
      writes.push(
        ...write(address, 'Token', [
          ['name', text(name)],
          ['symbol', text(symbol)],
          ['decimals', word(decimals)],
          ['totalSupply', supply],
          ['balanceOf', supply, FAUCET],
        ])
      )
    }
    if (feeCurrencyAdapterAddress) {
      writes.push(
        ...write(feeCurrencyAdapterAddress, 'FeeCurrencyAdapter', [
          ['adaptedToken', word(BigInt(address!))],
          ['unit', word(10n ** BigInt(18 - decimals))],
        ])
      )
    }
    const feeCurrency = feeCurrencyOf(token)
    if (feeCurrency) {
      const slot = slotOf('GasPriceMinimum', 'getGasPriceMinimum', feeCurrency)
      const price = word(inFeeCurrency(BASE_FEE, token))
      writes.push(node.request('anvil_setStorageAt', [GAS_PRICE_MINIMUM, slot, price]))
    }
  }
  await Promise.all(writes)
}
