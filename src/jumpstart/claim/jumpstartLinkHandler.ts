import { publicClient } from 'src/chain/clients'
import { NoAnswerToClaim } from 'src/deepLinks/waitingClaims'
import { claimReward } from 'src/jumpstart/claim/api'
import {
  becomesClaimed,
  claimsOf,
  type LinkDeposits,
  readLists,
} from 'src/jumpstart/claim/deposits'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { type Address, encodePacked, type Hex, keccak256 } from 'viem'
import { type PrivateKeyAccount, privateKeyToAccount } from 'viem/accounts'

const TAG = 'WalletJumpstart'

/** Others have all that was in the link. */
export class AlreadyClaimedError extends Error {}

/**
 * Claims all that is left in a link, and gives the hashes of the claims: none when all of it has come to
 * this wallet before.
 *
 * Only what the escrow shows is a verdict on a link. While money is or may be in it, this fails with
 * `NoAnswerToClaim`, whatever the nodes and the service say; with any other error the link is worth nothing.
 *
 * @param openedAt in ms. A block from before then may not have the link's deposits yet.
 */
export async function jumpstartLinkHandler(
  networkId: NetworkId,
  contractAddress: Address,
  privateKey: Hex,
  walletAddress: Address,
  openedAt = Date.now()
): Promise<Hex[]> {
  const client = publicClient[networkIdToNetwork[networkId]]
  const linkAccount = accountOf(privateKey)
  const { address: beneficiary } = linkAccount
  const lists = (['erc20', 'erc721'] as const).map((assetType): LinkDeposits => {
    return { client, escrow: contractAddress, beneficiary, assetType }
  })
  const { claimed, seenAt } = await readLists(lists, client).catch(noAnswer)
  if (claimed.flat().length === 0) {
    if (seenAt < openedAt) throw new NoAnswerToClaim([])
    throw new Error(`Failed to claim any jumpstart reward for ${networkId}`)
  }

  const results = await Promise.all(
    lists.map((list, kind) =>
      claimRest(list, claimed[kind]!, linkAccount, walletAddress, networkId)
    )
  )
  const hashes = results.flatMap((result) => result.hashes)
  if (results.some(({ hasFailed }) => hasFailed)) throw new NoAnswerToClaim(hashes, true)
  if (hashes.length > 0) return hashes

  const earlier = await Promise.all(
    lists.map((list, kind) => claimsOf(list, walletAddress, claimed[kind]!.length))
  ).catch(noAnswer)
  if (earlier.flat().length > 0) return []
  throw new AlreadyClaimedError(`Already claimed all jumpstart rewards for ${networkId}`)
}

function noAnswer(error: unknown): never {
  Logger.error(TAG, "Error reading a link's deposits", ensureError(error))
  throw new NoAnswerToClaim([])
}

/** Goes through one of the link's lists until it ends or something fails. */
async function claimRest(
  deposits: LinkDeposits,
  claimed: boolean[],
  linkAccount: PrivateKeyAccount,
  sendTo: Address,
  networkId: NetworkId
): Promise<{ hashes: Hex[]; hasFailed?: boolean }> {
  const { beneficiary, assetType } = deposits
  const hashes: Hex[] = []
  let count = claimed.filter(Boolean).length
  for (const [index, isGone] of claimed.entries()) {
    if (isGone) continue
    try {
      const raw = keccak256(
        encodePacked(['address', 'address', 'uint256'], [beneficiary, sendTo, BigInt(index)])
      )
      const signature = await linkAccount.signMessage({ message: { raw } })
      const claim = { index, beneficiary, signature, sendTo, assetType, networkId }
      const refusal = await claimReward(claim).then(() => undefined, ensureError)
      // Only the chain knows: an answer may be lost, and one that says "done" may be wrong.
      if (!(await becomesClaimed(deposits, index).catch(() => false))) {
        throw refusal ?? new Error('The service has claimed nothing')
      }
      count++
      const hash = (await claimsOf(deposits, sendTo, count).catch(() => [])).findLast(
        (each) => !hashes.includes(each)
      )
      if (hash) hashes.push(hash)
    } catch (thrown) {
      Logger.error(TAG, 'Error claiming jumpstart reward', ensureError(thrown))
      return { hashes, hasFailed: true }
    }
  }
  return { hashes }
}

function accountOf(privateKey: Hex) {
  try {
    return privateKeyToAccount(privateKey)
  } catch {
    // The library's error may quote what is left of a key that a messenger has cut.
    throw new Error('The link holds no valid key')
  }
}
