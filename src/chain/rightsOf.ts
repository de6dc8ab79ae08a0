import { publicClient } from 'src/chain/clients'
import type { Network } from 'src/web3/networks'
import { type Address, encodeFunctionData, erc20Abi, type Hex, parseAbi, sliceHex } from 'viem'
import { simulateBlocks } from 'viem/actions'

/** Many dapps have it approved for all that the wallet holds, and take tokens by its leave. */
export const PERMIT2: Address = '0x000000000022D473030F116dDEE9F6B43aC78BA3'
const permit2Abi = parseAbi(['function allowance(address, address, address)'])

/** Nothing where there is no such contract. */
const wordOf = (data: Hex, index: number) =>
  data.length < 66 + 64 * index ? 0n : BigInt(sliceHex(data, 32 * index, 32 * (index + 1)))

const least = (one: bigint, other: bigint) => (one < other ? one : other)
const most = (one: bigint, other: bigint) => (one > other ? one : other)

/** What somebody may take of each token of the owner's, also by way of Permit2. */
export async function rightsOf(
  spender: Address,
  owner: Address,
  tokens: Address[],
  network: Network
): Promise<bigint[]> {
  const calls = tokens.flatMap((token) => [
    ...[spender, PERMIT2].map((each) => ({
      to: token,
      data: encodeFunctionData({ abi: erc20Abi, functionName: 'allowance', args: [owner, each] }),
    })),
    { to: PERMIT2, data: encodeFunctionData({ abi: permit2Abi, args: [owner, token, spender] }) },
  ])
  const [block] = await simulateBlocks(publicClient[network], { blocks: [{ calls }] })
  const answers = block!.calls.map(({ data, status }) => (status === 'success' ? data : '0x'))
  return tokens.map((_, index) => {
    const [own, ofPermit2, permitted] = answers.slice(3 * index) as [Hex, Hex, Hex]
    const isOver = wordOf(permitted, 1) < BigInt(Math.floor(Date.now() / 1000))
    const byPermit2 = isOver ? 0n : least(wordOf(ofPermit2, 0), wordOf(permitted, 0))
    return most(wordOf(own, 0), byPermit2)
  })
}
