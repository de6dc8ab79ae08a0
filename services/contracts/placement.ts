import { type Address, concat, type Hex, isHex, keccak256, numberToHex, stringToHex } from 'viem'
import type { Chain } from '../chains/chain'
import type { NetworkId } from '../tokens'

/** What a file of artifacts/ holds beside the ABI. */
export interface Artifact {
  code: string
  slots: Record<string, number>
}

/** A number, an address or a text. */
type Value = bigint | number | string

/** A contract at an address of its choice. No constructor runs: its variables are written instead. */
export interface Placement {
  networkId: NetworkId
  address: Address
  contract?: Artifact
  /** For a mapping, the keys follow the value. */
  storage?: [variable: string, value: Value, ...keys: (bigint | number | Hex)[]][]
  /** Native money, in its smallest unit. */
  balance?: bigint
}

const word = (value: Value) => numberToHex(BigInt(value), { size: 32 })

export function slotOf({ slots }: Artifact, variable: string, ...keys: Value[]): Hex {
  const slot = slots[variable]
  if (slot === undefined) {
    throw new Error(`The contract has no variable ${variable} with a slot of its own`)
  }
  return keys.reduce<Hex>((outer, key) => keccak256(concat([word(key), outer])), word(slot))
}

/** A text below 32 bytes stands in its slot, with twice its length; a longer one from the slot's hash on. */
function wordsOf(slot: Hex, value: Value): [slot: Hex, word: Hex][] {
  if (typeof value !== 'string' || isHex(value)) {
    return [[slot, word(value)]]
  }
  const digits = stringToHex(value).slice(2)
  if (digits.length < 64) {
    return [
      [slot, concat([stringToHex(value, { size: 31 }), numberToHex(digits.length, { size: 1 })])],
    ]
  }
  const first = BigInt(keccak256(slot))
  return [
    [slot, word(digits.length + 1)],
    ...digits
      .match(/.{1,64}/g)!
      .map((part, index): [Hex, Hex] => [word(first + BigInt(index)), `0x${part.padEnd(64, '0')}`]),
  ]
}

function writesOf({ address, contract, storage = [], balance }: Placement): string[][] {
  return [
    ...(contract ? [['anvil_setCode', address, contract.code]] : []),
    ...(balance === undefined ? [] : [['anvil_setBalance', address, word(balance)]]),
    ...storage.flatMap(([variable, value, ...keys]) =>
      wordsOf(slotOf(contract!, variable, ...keys), value).map((words) => [
        'anvil_setStorageAt',
        address,
        ...words,
      ])
    ),
  ]
}

/**
 * Writes those of the placements that are for this chain. What `written` knows already is left as
 * transactions have changed it since.
 */
export async function place(
  chain: Chain,
  placements: Placement[],
  written = new Map<string, string>()
) {
  const { networkId } = chain
  const wanted = new Map(
    placements
      .filter((placement) => placement.networkId === networkId)
      .flatMap(writesOf)
      .map((write) => [`${networkId} ${write.slice(0, -1).join(' ')}`.toLowerCase(), write])
  )
  const markOf = (write: string[]) => keccak256(write.at(-1) as Hex).slice(0, 18)
  const missing = [...wanted].filter(([key, write]) => written.get(key) !== markOf(write))
  await chain.write(missing.map(([, [method, ...params]]) => [method!, params]))
  for (const [key, write] of missing) written.set(key, markOf(write))
}
