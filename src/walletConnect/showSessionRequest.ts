/*
 * Leads a dapp's session proposal to the approval sheet, or refuses it at once when its pairing
 * topic counts as insistent. Otherwise the topic is noted, two analytics events go out, and the
 * sheet opens after the PIN step is through. The namespaces to approve are worked out just before
 * navigating and travel with the proposal; they are null when they can't be built.
 */
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { untilPinIsTyped } from 'src/pincode/untilPinIsTyped'
import type { WalletConnectSessionProposal } from 'src/platform/walletConnect'
import { Logger } from 'src/utils/Logger'
import { denySession } from 'src/walletConnect/actions'
import { originProperties, sessionProperties } from 'src/walletConnect/analytics'
import { getClient } from 'src/walletConnect/client'
import { Reasons, SupportedActions, SupportedEvents } from 'src/walletConnect/consts'
import { getSupportedChains } from 'src/walletConnect/getSupportedChains'
import { isInsistent, noteAsked } from 'src/walletConnect/insistence'
import { WalletConnectRequestType } from 'src/walletConnect/types'
import { getWalletAddress } from 'src/web3/saga'
import { call, put, select } from 'typed-redux-saga'

export function* showSessionRequest(proposal: WalletConnectSessionProposal) {
  const { pairingTopic } = proposal.params
  // Asked before noteAsked, so the proposal at hand isn't yet noted when it is judged. A refused
  // one is neither tracked nor shown, and denySession also takes it off the pending sessions in
  // the store.
  if (isInsistent(pairingTopic)) return yield* put(denySession(proposal, Reasons.USER_REJECTED))
  noteAsked(pairingTopic)
  AppAnalytics.track(WalletConnectEvents.wc_pairing_success, yield* select(originProperties))
  AppAnalytics.track(
    WalletConnectEvents.wc_session_propose,
    yield* select(sessionProperties, proposal)
  )
  const address = yield* call(getWalletAddress)
  const supportedChains = getSupportedChains()
  yield* call(untilPinIsTyped)
  navigate(Screens.WalletConnectRequest, {
    type: WalletConnectRequestType.Session,
    pendingSession: proposal,
    namespacesToApprove: buildNamespaces(proposal, supportedChains, address),
    supportedChains,
    version: 2,
  })
}

/**
 * The wallet's own come first and duplicates go: ['a', 'b'] with ['b', 'c'] gives ['a', 'b', 'c'].
 * With nothing required, the result is a copy of the wallet's own.
 */
const union = (own: string[], required: string[] = []) => [...new Set([...own, ...required])]

/** Offers also what the dapp requires and the wallet doesn't serve: many require more than they use. */
function buildNamespaces(
  proposal: WalletConnectSessionProposal,
  supportedChains: string[],
  address: string
) {
  try {
    // A proposal may require nothing of eip155; then each union below comes down to what the
    // wallet serves.
    const required = proposal.params.requiredNamespaces.eip155
    const chains = union(supportedChains, required?.chains)
    // The accounts are made from the joined chains, as in "eip155:1:0xabc", so a required chain
    // that the wallet doesn't serve has its account too.
    const namespaces = getClient().buildApprovedNamespaces(proposal, {
      eip155: {
        chains,
        methods: union(Object.values(SupportedActions), required?.methods),
        events: union(Object.values(SupportedEvents), required?.events),
        accounts: chains.map((chain) => `${chain}:${address}`),
      },
    })
    // A dapp that only wishes for other chains gets no namespaces, and the client would refuse to approve that.
    if (Object.keys(namespaces).length === 0) throw new Error('No chain in common')
    return namespaces
  } catch (error) {
    Logger.warn(
      'WalletConnect/saga@showSessionRequest',
      'Failed to build approved namespaces',
      error
    )
    // The sheet still opens, and the null tells it that there is nothing to grant. A client that
    // getClient can't give ends here as well.
    return null
  }
}
