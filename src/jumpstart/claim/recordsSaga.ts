import { showMessage } from 'src/alert/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { publicClient } from 'src/chain/clients'
import { translator } from 'src/i18n/translator'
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
import { waitAtMost } from 'src/utils/waiting'
import { getTokenId } from 'src/web3/getTokenId'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'
import { all, call, put, select } from 'typed-redux-saga'
import { type Address, type Hex, parseAbi, parseEventLogs, type TransactionReceipt } from 'viem'

const TAG = 'WalletJumpstart/saga'

/** In ms. */
const NFT_WAIT = 5000

const tokenUriAbi = parseAbi(['function tokenURI(uint256 tokenId) view returns (string)'])

const clientOf = (networkId: NetworkId) => publicClient[networkIdToNetwork[networkId]]

/**
 * Puts what the claims brought into the feed, ahead of its services. Never fails.
 * @param isOpenedNow by the user, who hears when no claim was left
 */
export function* dispatchPendingTransactions(
  networkId: NetworkId,
  hashes: Hex[],
  isOpenedNow = false
) {
  try {
    const receipts = yield* call(() =>
      Promise.all(hashes.map((hash) => clientOf(networkId).getTransactionReceipt({ hash })))
    )
    const came = yield* all([
      call(dispatchPendingERC20Transactions, networkId, receipts),
      call(dispatchPendingERC721Transactions, networkId, receipts),
    ])
    // The feed begins with an earlier payment then, which could pass for this one.
    if ((isOpenedNow || hashes.length > 0) && !came.includes(true)) {
      yield* put(showMessage(translator.t('liveLinkBroughtNothing')))
    }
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

/** Tells whether something has come that the wallet knows, as the next one does. */
export function* dispatchPendingERC20Transactions(
  networkId: NetworkId,
  receipts: TransactionReceipt[]
) {
  const tokensById = yield* select((state) => tokensByIdSelector(state, [networkId]))
  const claims = yield* escrowEvents(networkId, receipts, 'ERC20Claimed')
  let hasCome = false
  for (const { address, args, transactionHash } of claims) {
    const tokenAddress = args.token
    const tokenId = getTokenId(networkId, tokenAddress.toLowerCase())
    const token = tokensById[tokenId]
    if (!token) {
      Logger.warn(TAG, 'Claimed unknown tokenId', tokenId)
      continue
    }
    hasCome = true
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
  return hasCome
}

function* dispatchPendingERC721Transactions(networkId: NetworkId, receipts: TransactionReceipt[]) {
  const claims = yield* escrowEvents(networkId, receipts, 'ERC721Claimed')
  // Without this the new collectibles would show only after the next start.
  if (claims.length > 0) yield* put(fetchNfts())
  const known = yield* call(() =>
    Promise.all(
      claims.map(async ({ args, transactionHash }) => {
        try {
          // A stranger's server may describe it, and take as long as it likes.
          const nft = await waitAtMost(NFT_WAIT, readNft(networkId, args.token, args.tokenId))
          return nft ? [{ nft, transactionHash }] : []
        } catch (error) {
          Logger.warn(TAG, 'Error reading a claimed NFT', ensureError(error))
          return []
        }
      })
    )
  )
  for (const { nft, transactionHash } of known.flat()) {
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
      contractAddress: nft.contractAddress,
      tokenId: nft.tokenId,
    })
  }
  return known.flat().length > 0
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
