import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { publicClient } from 'src/chain/clients'
import { fetchNftMetadata } from 'src/jumpstart/claim/api'
import { getEscrow, isEscrowAddress } from 'src/jumpstart/config'
import { jumpstartEscrowAbi } from 'src/jumpstart/escrowAbi'
import { fetchNfts } from 'src/nfts/slice'
import { tokensByIdSelector } from 'src/tokens/selectors'
import { inWholeTokens } from 'src/tokens/units'
import { addStandbyTransaction } from 'src/transactions/slice'
import { type Nft, TokenTransactionTypeV2 } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { getTokenId } from 'src/web3/getTokenId'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'
import { all, call, put, select } from 'typed-redux-saga'
import { type Address, type Hex, parseAbi, parseEventLogs, type TransactionReceipt } from 'viem'

const TAG = 'WalletJumpstart/saga'

const tokenUriAbi = parseAbi(['function tokenURI(uint256 tokenId) view returns (string)'])

const clientOf = (networkId: NetworkId) => publicClient[networkIdToNetwork[networkId]]

/** Puts what the claims brought into the feed, ahead of its services. Never fails. */
export function* dispatchPendingTransactions(networkId: NetworkId, hashes: Hex[]) {
  try {
    const receipts = yield* call(() =>
      Promise.all(hashes.map((hash) => clientOf(networkId).getTransactionReceipt({ hash })))
    )
    yield* all([
      call(dispatchPendingERC20Transactions, networkId, receipts),
      call(dispatchPendingERC721Transactions, networkId, receipts),
    ])
  } catch (error) {
    Logger.warn(TAG, 'Error dispatching pending transactions', ensureError(error))
  }
}

/**
 * Only the escrow's own, and only of what has come to this wallet: a token that is paid out runs code too, and
 * could emit any event, or claim something for somebody else.
 */
function* escrowEvents<Name extends 'ERC20Claimed' | 'ERC721Claimed'>(
  networkId: NetworkId,
  receipts: TransactionReceipt[],
  eventName: Name
) {
  const wallet = yield* select(walletAddressSelector)
  const escrow = getEscrow(networkId)
  const logs = receipts
    .flatMap(({ logs }) => logs)
    .filter(({ address }) => isEscrowAddress(escrow, address))
  return parseEventLogs({ abi: jumpstartEscrowAbi, eventName, logs }).filter(
    ({ args }) => args.sentTo.toLowerCase() === wallet?.toLowerCase()
  )
}

export function* dispatchPendingERC20Transactions(
  networkId: NetworkId,
  receipts: TransactionReceipt[]
) {
  const tokensById = yield* select((state) => tokensByIdSelector(state, [networkId]))
  const claims = yield* escrowEvents(networkId, receipts, 'ERC20Claimed')
  for (const { address, args, transactionHash } of claims) {
    const tokenAddress = args.token
    const tokenId = getTokenId(networkId, tokenAddress.toLowerCase())
    const token = tokensById[tokenId]
    if (!token) {
      Logger.warn(TAG, 'Claimed unknown tokenId', tokenId)
      continue
    }
    const value = inWholeTokens(String(args.amount), token.decimals)
    yield* put(
      addStandbyTransaction({
        type: TokenTransactionTypeV2.Received,
        context: { id: transactionHash },
        networkId,
        transactionHash,
        amount: { value, tokenAddress, tokenId },
        address,
        metadata: {},
      })
    )
    AppAnalytics.track(JumpstartEvents.jumpstart_claimed_token, {
      networkId,
      tokenAddress,
      value: Number(value),
    })
  }
}

function* dispatchPendingERC721Transactions(networkId: NetworkId, receipts: TransactionReceipt[]) {
  const claims = yield* escrowEvents(networkId, receipts, 'ERC721Claimed')
  // Without this the new collectibles would show only after the next start.
  if (claims.length > 0) yield* put(fetchNfts())
  for (const { args, transactionHash } of claims) {
    try {
      const nft = yield* call(readNft, networkId, args.token, args.tokenId)
      yield* put(
        addStandbyTransaction({
          type: TokenTransactionTypeV2.NftReceived,
          context: { id: transactionHash },
          networkId,
          transactionHash,
          nfts: [nft],
        })
      )
      AppAnalytics.track(JumpstartEvents.jumpstart_claimed_nft, {
        networkId,
        contractAddress: args.token,
        tokenId: nft.tokenId,
      })
    } catch (error) {
      Logger.warn(TAG, 'Error adding pending NFT transaction', ensureError(error))
    }
  }
}

async function readNft(networkId: NetworkId, address: Address, id: bigint): Promise<Nft> {
  const tokenUri = await clientOf(networkId).readContract({
    address,
    abi: tokenUriAbi,
    functionName: 'tokenURI',
    args: [id],
  })
  const metadata = await fetchNftMetadata(tokenUri)
  return {
    tokenId: String(id),
    contractAddress: address.toLowerCase(),
    tokenUri,
    metadata,
    media: [{ raw: metadata.image, gateway: metadata.image }],
  }
}
