import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { parseLink } from 'src/deepLinks/parse'
import { NoAnswerToClaim } from 'src/deepLinks/waitingClaims'
import { jumpstartLinkHandler } from 'src/jumpstart/claim/jumpstartLinkHandler'
import { dispatchPendingTransactions } from 'src/jumpstart/claim/recordsSaga'
import { getEscrow } from 'src/jumpstart/config'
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

export function* claimLink(url: string, isFirstTry = true) {
  const { pieces } = parseLink(url)
  const walletAddress = yield* select(walletAddressSelector)
  // A failure here leaves the link waiting.
  if (!walletAddress) throw new Error('No wallet to claim a link for')
  if (pieces.length !== 3) return
  // Who has put the message away needn't see it again.
  if (isFirstTry) yield* put(jumpstartClaimStarted())
  yield* call(jumpstartClaim, pieces[1] as Hex, pieces[2] as NetworkId, walletAddress as Address)
}

/** Fails only when there was no answer; else the state tells how it went. */
function* jumpstartClaim(privateKey: Hex, networkId: NetworkId, walletAddress: Address) {
  try {
    const escrow = getEscrow(networkId)?.contractAddress as Address | undefined
    if (!escrow) {
      throw new Error(`Contract address for ${networkId} is not provided in dynamic config`)
    }
    const hashes = yield* call(jumpstartLinkHandler, networkId, escrow, privateKey, walletAddress)
    // Detached: the claim has ended, and the next link need not wait for an NFT's metadata.
    yield* spawn(dispatchPendingTransactions, networkId, hashes)
    AppAnalytics.track(JumpstartEvents.jumpstart_claim_succeeded)
    yield* put(jumpstartClaimSucceeded())
    yield* put(fetchTokenBalances({ showLoading: false }))
  } catch (thrown) {
    if (thrown instanceof NoAnswerToClaim) {
      yield* spawn(dispatchPendingTransactions, networkId, thrown.hashes)
      throw thrown
    }
    const error = ensureError(thrown)
    Logger.error(TAG, 'Error handling jumpstart link', error)
    AppAnalytics.track(JumpstartEvents.jumpstart_claim_failed)
    yield* put(
      jumpstartClaimFailed({ isAlreadyClaimed: error.message.includes('Already claimed') })
    )
  }
}
