import type { ReadClient } from 'src/chain/clients'
import { jumpstartEscrowAbi as abi } from 'src/jumpstart/escrowAbi'
import type { AssetType } from 'src/jumpstart/types'
import type { Address, Hex } from 'viem'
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
export async function isClaimed(
  { client, escrow, beneficiary, assetType }: LinkDeposits,
  index: number
) {
  const [, , , claimed] = await client.readContract({
    address: escrow,
    abi,
    functionName: assetType === 'erc20' ? 'erc20Claims' : 'erc721Claims',
    args: [beneficiary, BigInt(index)],
  })
  return claimed
}

/** The transactions that paid out what the link held to this wallet, the oldest first. */
export async function claimsOf(
  { client, escrow, beneficiary, assetType }: LinkDeposits,
  wallet: Address
): Promise<Hex[]> {
  const read = (fromBlock: bigint) =>
    getContractEvents(client, {
      address: escrow,
      abi,
      eventName: assetType === 'erc20' ? 'ERC20Claimed' : 'ERC721Claimed',
      args: { beneficiary },
      fromBlock,
    })
  const events = await read(0n).catch(async () => {
    const head = await client.getBlockNumber({ cacheTime: 0 })
    return read(head > RECENT_BLOCKS ? head - RECENT_BLOCKS : 0n)
  })
  return events
    .filter(({ args }) => args.sentTo?.toLowerCase() === wallet.toLowerCase())
    .map(({ transactionHash }) => transactionHash)
}
