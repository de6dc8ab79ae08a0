import { publicClient } from 'src/chain/clients'
import { NoAnswerToClaim } from 'src/deepLinks/waitingClaims'
import { claimReward } from 'src/jumpstart/claim/api'
import {
  becomesClaimed,
  claimsOf,
  type LinkDeposits,
  readDeposit,
  readLists,
} from 'src/jumpstart/claim/deposits'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { type Address, encodePacked, type Hex, isAddressEqual, keccak256 } from 'viem'
import { type PrivateKeyAccount, privateKeyToAccount } from 'viem/accounts'

const TAG = 'WalletJumpstart'

/** Others have all that was in the link. */
export class AlreadyClaimedError extends Error {}

/** Who opens their own link wants to see whether it works. Nobody else could claim it then. */
export class OwnLinkError extends Error {}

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

  const left = lists.flatMap((list, kind) =>
    claimed[kind]!.flatMap((isGone, index) => (isGone ? [] : readDeposit(list, index)))
  )
  const depositors = (await Promise.all(left).catch(noAnswer)).map(({ depositor }) => depositor)
  if (depositors.some((each) => isAddressEqual(each, walletAddress))) {
    throw new OwnLinkError('This wallet has made the link')
  }
  const earlier = await Promise.all(
    lists.map((list, kind) => claimsOf(list, walletAddress, countClaimed(claimed[kind]!)))
  ).catch(noAnswer)
  const results = await Promise.all(
    lists.map((list, kind) =>
      claimRest(list, claimed[kind]!, earlier[kind]!, linkAccount, walletAddress, networkId)
    )
  )
  const hashes = results.flatMap((result) => result.hashes)
  if (results.some(({ hasFailed }) => hasFailed)) throw new NoAnswerToClaim(hashes, true)
  if (hashes.length > 0) return hashes
  // Something has come, and no node shows it yet.
  if (claimed.flat().includes(false)) throw new NoAnswerToClaim([])
  if (earlier.flat().length > 0) return []
  throw new AlreadyClaimedError(`Already claimed all jumpstart rewards for ${networkId}`)
}

function noAnswer(error: unknown): never {
  Logger.error(TAG, "Error reading a link's deposits", ensureError(error))
  throw new NoAnswerToClaim([])
}

const countClaimed = (claimed: boolean[]) => claimed.filter(Boolean).length

/**
 * Claims what is left in one of the link's lists. Each deposit by itself: anybody can add one that nobody can move.
 * @param earlier the claims that have come before: somebody else may get this one
 */
async function claimRest(
  deposits: LinkDeposits,
  claimed: boolean[],
  earlier: Hex[],
  linkAccount: PrivateKeyAccount,
  sendTo: Address,
  networkId: NetworkId
): Promise<{ hashes: Hex[]; hasFailed: boolean }> {
  const { beneficiary, assetType } = deposits
  const left = claimed.flatMap((isGone, index) => (isGone ? [] : index))
  const successes = await Promise.all(
    left.map(async (index) => {
      const raw = keccak256(
        encodePacked(['address', 'address', 'uint256'], [beneficiary, sendTo, BigInt(index)])
      )
      const signature = await linkAccount.signMessage({ message: { raw } })
      const claim = { index, beneficiary, signature, sendTo, assetType, networkId }
      const refusal = await claimReward(claim).then(() => undefined, ensureError)
      // Only the chain knows: an answer may be lost, and one that says "done" may be wrong.
      const hasCome = await becomesClaimed(deposits, index).catch(() => false)
      const failure = refusal ?? new Error('The service has claimed nothing')
      if (!hasCome) Logger.error(TAG, 'Error claiming jumpstart reward', failure)
      return hasCome
    })
  )
  const count = countClaimed([...claimed, ...successes])
  const claims = await claimsOf(deposits, sendTo, count).catch(() => [])
  return {
    hashes: claims.filter((each) => !earlier.includes(each)),
    hasFailed: successes.includes(false),
  }
}

function accountOf(privateKey: Hex) {
  try {
    return privateKeyToAccount(privateKey)
  } catch {
    // The library's error may quote what is left of a key that a messenger has cut.
    throw new Error('The link holds no valid key')
  }
}
