import { publicClient } from 'src/chain/clients'
import { claimReward } from 'src/jumpstart/claim/api'
import { jumpstartEscrowAbi } from 'src/jumpstart/escrowAbi'
import type { AssetType } from 'src/jumpstart/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { type Address, BaseError, encodePacked, type Hex, keccak256 } from 'viem'
import { privateKeyToAccount } from 'viem/accounts'

const TAG = 'WalletJumpstart'

/** Claims all that is left in a link, and gives the hashes of the claims. Fails when it claimed nothing. */
export async function jumpstartLinkHandler(
  networkId: NetworkId,
  contractAddress: Address,
  privateKey: Hex,
  walletAddress: Address
): Promise<Hex[]> {
  const lists = await Promise.all(
    (['erc20', 'erc721'] as const).map((assetType) =>
      executeClaims(contractAddress, walletAddress, assetType, privateKey, networkId)
    )
  )
  const hashes = lists.flatMap(({ transactionHashes }) => transactionHashes)
  if (hashes.length > 0) return hashes
  // After a failure money may be left, and the user must not throw the link away.
  if (lists.every((list) => list.wasReadToItsEnd) && lists.some((list) => list.hasClaimedAssets)) {
    throw new Error(`Already claimed all jumpstart rewards for ${networkId}`)
  }
  throw new Error(`Failed to claim any jumpstart reward for ${networkId}`)
}

/** Goes through one of the link's lists until it ends or something fails. */
async function executeClaims(
  contractAddress: Address,
  sendTo: Address,
  assetType: AssetType,
  privateKey: Hex,
  networkId: NetworkId
) {
  const client = publicClient[networkIdToNetwork[networkId]]
  const linkAccount = accountOf(privateKey)
  const beneficiary = linkAccount.address
  const found = { transactionHashes: [] as Hex[], hasClaimedAssets: false }

  for (let index = 0; ; index++) {
    try {
      const [, , , claimed] = await client.readContract({
        address: contractAddress,
        abi: jumpstartEscrowAbi,
        functionName: assetType === 'erc20' ? 'erc20Claims' : 'erc721Claims',
        args: [beneficiary, BigInt(index)],
      })
      if (claimed) {
        found.hasClaimedAssets = true
        continue
      }
      const raw = keccak256(
        encodePacked(['address', 'address', 'uint256'], [beneficiary, sendTo, BigInt(index)])
      )
      const signature = await linkAccount.signMessage({ message: { raw } })
      const { result } = await claimReward({
        index,
        beneficiary,
        signature,
        sendTo,
        assetType,
        networkId,
      })
      if (result) found.transactionHashes.push(result.transactionHash)
    } catch (error) {
      const wasReadToItsEnd = isEndOfList(error)
      if (wasReadToItsEnd) {
        Logger.debug(`${TAG}@executeClaims`, `No ${assetType} deposit at index ${index}`)
      } else {
        Logger.error(TAG, 'Error claiming jumpstart reward', ensureError(error))
      }
      return { ...found, wasReadToItsEnd }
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

/**
 * The read past the end reverts without a reason. It goes by the node's own words, since the library
 * also takes a gateway's "internal error" for a revert.
 */
const isEndOfList = (error: unknown) =>
  error instanceof BaseError && /^execution reverted\W*(data: "0x")?$/i.test(error.details ?? '')
