import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { parseLink } from 'src/deepLinks/parse'
import { NoAnswerToClaim } from 'src/deepLinks/waitingClaims'
import { AlreadyClaimedError, jumpstartLinkHandler } from 'src/jumpstart/claim/jumpstartLinkHandler'
import { dispatchPendingTransactions } from 'src/jumpstart/claim/recordsSaga'
import { areEscrowsKnown, getEscrow } from 'src/jumpstart/config'
import { jumpstartClaimStatusSelector } from 'src/jumpstart/selectors'
import {
  jumpstartClaimFailed,
  jumpstartClaimStarted,
  jumpstartClaimSucceeded,
} from 'src/jumpstart/slice'
import { fetchTokenBalances } from 'src/tokens/slice'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import type { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, select, spawn } from 'typed-redux-saga'
import type { Address, Hex } from 'viem'

const TAG = 'WalletJumpstart/saga'

export function* claimLink(url: string, isFirstTry = true, openedAt?: number) {
  const { pieces } = parseLink(url)
  const walletAddress = yield* select(walletAddressSelector)
  // A failure here leaves the link waiting.
  if (!walletAddress) throw new Error('No wallet to claim a link for')
  if (pieces.length !== 3) return
  // Who has put the message away needn't see it again.
  if (isFirstTry) yield* put(jumpstartClaimStarted())
  const [, key, networkId] = pieces as [string, Hex, NetworkId]
  yield* call(jumpstartClaim, key, networkId, walletAddress as Address, openedAt)
}

/** Fails only while money may be in the link; else the state tells how it went. */
function* jumpstartClaim(
  privateKey: Hex,
  networkId: NetworkId,
  walletAddress: Address,
  openedAt?: number
) {
  try {
    const escrow = getEscrow(networkId)?.contractAddress as Address | undefined
    if (!escrow) {
      if (!areEscrowsKnown()) throw new NoAnswerToClaim([])
      throw new Error(`Contract address for ${networkId} is not provided in dynamic config`)
    }
    const link = [networkId, escrow, privateKey, walletAddress, openedAt] as const
    const hashes = yield* call(jumpstartLinkHandler, ...link)
    // Detached: the claim has ended, and the next link need not wait for an NFT's metadata.
    yield* spawn(dispatchPendingTransactions, networkId, hashes)
    AppAnalytics.track(JumpstartEvents.jumpstart_claim_succeeded)
    yield* put(jumpstartClaimSucceeded())
    yield* put(fetchTokenBalances({ showLoading: false }))
  } catch (thrown) {
    if (thrown instanceof NoAnswerToClaim) {
      yield* spawn(dispatchPendingTransactions, networkId, thrown.hashes)
      // The message says that money is about to come. Who has put it away needs no other.
      const isAnnounced = (yield* select(jumpstartClaimStatusSelector)) === 'loading'
      if (thrown.hasFailed && isAnnounced) yield* put(jumpstartClaimFailed({}))
      throw thrown
    }
    const error = ensureError(thrown)
    Logger.error(TAG, 'Error handling jumpstart link', error)
    AppAnalytics.track(JumpstartEvents.jumpstart_claim_failed)
    yield* put(jumpstartClaimFailed({ isAlreadyClaimed: error instanceof AlreadyClaimedError }))
  }
}
