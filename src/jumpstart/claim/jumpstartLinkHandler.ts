import { ApiError } from 'src/api/ApiError'
import { publicClient } from 'src/chain/clients'
import { NoAnswerToClaim } from 'src/deepLinks/waitingClaims'
import { claimReward } from 'src/jumpstart/claim/api'
import {
  becomesClaimed,
  claimsOf,
  isClaimed,
  type LinkDeposits,
  lookAgainUntil,
} from 'src/jumpstart/claim/deposits'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import {
  type Address,
  BaseError,
  encodePacked,
  type Hex,
  HttpRequestError,
  keccak256,
  TimeoutError,
} from 'viem'
import { type PrivateKeyAccount, privateKeyToAccount } from 'viem/accounts'

const TAG = 'WalletJumpstart'

/**
 * Claims all that is left in a link, and gives the hashes of the claims: none when all of it has come to
 * this wallet before. Fails when it brought nothing.
 */
export async function jumpstartLinkHandler(
  networkId: NetworkId,
  contractAddress: Address,
  privateKey: Hex,
  walletAddress: Address
): Promise<Hex[]> {
  const client = publicClient[networkIdToNetwork[networkId]]
  const linkAccount = accountOf(privateKey)
  const { address: beneficiary } = linkAccount
  const bothKinds = (['erc20', 'erc721'] as const).map((assetType): LinkDeposits => {
    return { client, escrow: contractAddress, beneficiary, assetType }
  })
  // A node that lags doesn't know yet what a friend has put into the link a moment ago, though the one
  // that was asked before it did.
  const lists = await lookAgainUntil(
    () =>
      Promise.all(
        bothKinds.map(async (deposits) => ({
          ...(await executeClaims(deposits, linkAccount, walletAddress, networkId)),
          deposits,
        }))
      ),
    (found) => found.some(({ claimed, wasReadToItsEnd }) => claimed > 0 || !wasReadToItsEnd)
  )
  const hashes = lists.flatMap(({ transactionHashes }) => transactionHashes)
  if (lists.some((list) => list.gotNoAnswer)) throw new NoAnswerToClaim(hashes)
  if (hashes.length > 0) return hashes
  // After a failure money may be left, and the user must not throw the link away.
  if (lists.every((list) => list.wasReadToItsEnd) && lists.some((list) => list.claimed > 0)) {
    const earlier = await Promise.all(
      lists.map(({ deposits, claimed }) => claimsOf(deposits, walletAddress, claimed))
    )
    if (earlier.flat().length > 0) return []
    throw new Error(`Already claimed all jumpstart rewards for ${networkId}`)
  }
  throw new Error(`Failed to claim any jumpstart reward for ${networkId}`)
}

/** Goes through one of the link's lists until it ends or something fails. */
async function executeClaims(
  deposits: LinkDeposits,
  linkAccount: PrivateKeyAccount,
  sendTo: Address,
  networkId: NetworkId
) {
  const { beneficiary, assetType } = deposits
  const found = { transactionHashes: [] as Hex[], claimed: 0 }

  for (let index = 0; ; index++) {
    try {
      if (await isClaimed(deposits, index)) {
        found.claimed++
        continue
      }
      const raw = keccak256(
        encodePacked(['address', 'address', 'uint256'], [beneficiary, sendTo, BigInt(index)])
      )
      const signature = await linkAccount.signMessage({ message: { raw } })
      const claim = { index, beneficiary, signature, sendTo, assetType, networkId }
      const answer = await claimReward(claim).catch(async (error) => {
        // The answer may be lost, or come from a service that has lost it: the chain knows.
        if (!(await becomesClaimed(deposits, index))) throw error
        return undefined
      })
      found.claimed++
      const hash =
        answer?.result?.transactionHash ??
        (await claimsOf(deposits, sendTo, found.claimed)).findLast(
          (each) => !found.transactionHashes.includes(each)
        )
      if (hash) found.transactionHashes.push(hash)
    } catch (error) {
      const wasReadToItsEnd = isEndOfList(error)
      if (wasReadToItsEnd) {
        Logger.debug(`${TAG}@executeClaims`, `No ${assetType} deposit at index ${index}`)
      } else {
        Logger.error(TAG, 'Error claiming jumpstart reward', ensureError(error))
      }
      return { ...found, wasReadToItsEnd, gotNoAnswer: isWithoutAnswer(error) }
    }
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

/** A status is an answer, too. */
const isWithoutAnswer = (error: unknown) =>
  error instanceof ApiError
    ? error.kind === 'network' || error.kind === 'timeout'
    : error instanceof BaseError &&
      !!error.walk(
        (cause) =>
          cause instanceof TimeoutError || (cause instanceof HttpRequestError && !cause.status)
      )

/**
 * The read past the end reverts without a reason. It goes by the node's own words, since the library
 * also takes a gateway's "internal error" for a revert.
 */
const isEndOfList = (error: unknown) =>
  error instanceof BaseError && /^execution reverted\W*(data: "0x")?$/i.test(error.details ?? '')
