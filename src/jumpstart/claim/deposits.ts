import type { ReadClient } from 'src/chain/clients'
import { LOOK_PAUSE, NODE_LAG } from 'src/jumpstart/claim/consts'
import { jumpstartEscrowAbi as abi } from 'src/jumpstart/escrowAbi'
import type { AssetType } from 'src/jumpstart/types'
import { pause } from 'src/utils/waiting'
import { type Address, BaseError, type Hex } from 'viem'
import { getContractEvents } from 'viem/actions'

/** Where a link's deposits lie. */
export interface LinkDeposits {
  client: ReadClient
  escrow: Address
  /** The address of the link's key. */
  beneficiary: Address
  assetType: AssetType
}

/** Some nodes look no further back. */
const RECENT_BLOCKS = 2000n

/** Fails for an index past the end of the list. */
async function isClaimed(
  { client, escrow, beneficiary, assetType }: LinkDeposits,
  index: number,
  blockNumber?: bigint
) {
  const [, , , claimed] = await client.readContract({
    address: escrow,
    abi,
    functionName: assetType === 'erc20' ? 'erc20Claims' : 'erc721Claims',
    args: [beneficiary, BigInt(index)],
    blockNumber,
  })
  return claimed
}

/**
 * The read past the end reverts without a reason. It goes by the node's own words, since the library
 * also takes a gateway's "internal error" for a revert.
 */
const isEndOfList = (error: unknown) =>
  error instanceof BaseError && /^execution reverted\W*(data: "0x")?$/i.test(error.details ?? '')

/** Tells of each deposit in a list whether it was claimed at that block. */
async function readList(deposits: LinkDeposits, blockNumber: bigint): Promise<boolean[]> {
  const claimed: boolean[] = []
  try {
    while (true) claimed.push(await isClaimed(deposits, claimed.length, blockNumber))
  } catch (error) {
    if (isEndOfList(error)) return claimed
    throw error
  }
}

/**
 * All that a link's lists hold, as of one block: nodes behind a gateway may know different ones. Without
 * deposits it looks again, for a node that lags doesn't know yet what a friend has put in a moment ago.
 */
export const readLists = (lists: LinkDeposits[], client: ReadClient) =>
  lookAgainUntil(
    async () => {
      const { number, timestamp } = await client.getBlock()
      const claimed = await Promise.all(lists.map((list) => readList(list, number)))
      return { claimed, seenAt: Number(timestamp) * 1000 }
    },
    ({ claimed }) => claimed.flat().length > 0
  )

/** Tells whether a claim that got no answer has succeeded. Looks for as long as a node may lag. */
export const becomesClaimed = (deposits: LinkDeposits, index: number) =>
  lookAgainUntil(
    () => isClaimed(deposits, index),
    (claimed) => claimed
  )

/**
 * The claims that brought deposits to this wallet, the oldest first.
 *
 * @param count of the deposits that are gone, whoever has them. A node that shows fewer events lags.
 */
export async function claimsOf(
  deposits: LinkDeposits,
  wallet: Address,
  count: number
): Promise<Hex[]> {
  if (count === 0) return []
  const [claims] = await lookAgainUntil(
    () => Promise.all([readEvents(deposits, 'Claimed'), readEvents(deposits, 'Reclaimed')]),
    (found) => found.flat().length >= count
  )
  return claims
    .filter(({ args }) => args.sentTo?.toLowerCase() === wallet.toLowerCase())
    .map(({ transactionHash }) => transactionHash)
}

async function readEvents(
  { client, escrow, beneficiary, assetType }: LinkDeposits,
  kind: 'Claimed' | 'Reclaimed'
) {
  const read = (fromBlock: bigint) =>
    getContractEvents(client, {
      address: escrow,
      abi,
      eventName: `${assetType === 'erc20' ? 'ERC20' : 'ERC721'}${kind}` as const,
      args: { beneficiary },
      fromBlock,
    })
  return read(0n).catch(async () => {
    const head = await client.getBlockNumber({ cacheTime: 0 })
    return read(head > RECENT_BLOCKS ? head - RECENT_BLOCKS : 0n)
  })
}

/** Gives the last answer when the time is up, and fails when there was none. */
export async function lookAgainUntil<Answer>(
  look: () => Promise<Answer>,
  isWanted: (answer: Answer) => boolean
): Promise<Answer> {
  // Not by the phone's clock, which may be set meanwhile.
  const end = performance.now() + NODE_LAG
  let last: { answer: Answer } | undefined
  while (true) {
    try {
      last = { answer: await look() }
      if (isWanted(last.answer)) return last.answer
    } catch (error) {
      if (!last && performance.now() >= end) throw error
    }
    if (last && performance.now() >= end) return last.answer
    await pause(LOOK_PAUSE)
  }
}
