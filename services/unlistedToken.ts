import { type Address, numberToHex, parseUnits, stringToHex } from 'viem'
import type { Chain } from './chains/chain'
import { slotOf } from './chains/genesis'
import contracts from './contracts/artifacts/code.json'

/** Puts a token on a chain that the services know nothing of, as anybody can. */
export async function putUnlistedToken(
  chain: Chain,
  holder: Address,
  { symbol = 'ODD', decimals = 6, amount = '12.5' } = {}
): Promise<Address> {
  const address: Address = '0x0dd0000000000000000000000000000000000dd0'
  const text = (value: string) =>
    `${stringToHex(value, { size: 31 })}${(value.length * 2).toString(16).padStart(2, '0')}`
  const word = (value: bigint | number) => numberToHex(value, { size: 32 })
  await chain.request('anvil_setCode', [address, contracts.Token.code])
  for (const [slot, value] of [
    [slotOf('Token', 'name'), text('Odd coin')],
    [slotOf('Token', 'symbol'), text(symbol)],
    [slotOf('Token', 'decimals'), word(decimals)],
    [slotOf('Token', 'balanceOf', holder), word(parseUnits(amount, decimals))],
  ]) {
    await chain.request('anvil_setStorageAt', [address, slot, value])
  }
  return address
}
