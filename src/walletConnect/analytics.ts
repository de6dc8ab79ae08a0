import { DappRequestOrigin } from 'src/analytics/types'
import { activeDappSelector } from 'src/dapps/selectors'
import type { ActiveDapp } from 'src/dapps/types'
import type {
  WalletConnectSession,
  WalletConnectSessionProposal,
  WalletConnectSessionRequest,
} from 'src/platform/walletConnect'
import type { StoreState } from 'src/store/StoreState'
import type { RequestProperties, SessionProperties } from 'src/walletConnect/events'

type SessionOrProposal = WalletConnectSession | WalletConnectSessionProposal

export const getDappRequestOrigin = (activeDapp: ActiveDapp | null) =>
  activeDapp ? DappRequestOrigin.InAppWebView : DappRequestOrigin.External

export function getDefaultSessionTrackedProperties(
  session: SessionOrProposal,
  activeDapp: ActiveDapp | null
): SessionProperties {
  const isProposal = 'params' in session
  const { metadata } = isProposal ? session.params.proposer : session.peer
  const { requiredNamespaces } = isProposal ? session.params : session
  const properties: SessionProperties = {
    version: 2,
    dappRequestOrigin: getDappRequestOrigin(activeDapp),
    dappName: metadata.name,
    dappUrl: metadata.url,
    dappDescription: metadata.description,
    dappIcon: metadata.icons[0],
    relayProtocol: (isProposal ? session.params.relays[0] : session.relay)?.protocol,
  }
  for (const [key, { events, chains, methods }] of Object.entries(requiredNamespaces ?? {})) {
    properties[`${key}Events`] = events
    properties[`${key}Chains`] = chains
    properties[`${key}Methods`] = methods
  }
  return properties
}

export const getDefaultRequestTrackedProperties = ({
  id,
  params,
}: WalletConnectSessionRequest): RequestProperties => ({
  requestChainId: params.chainId,
  requestId: id,
  requestJsonrpc: '2.0',
  requestMethod: params.request.method,
})

// The same for workflows, with the dapp that is open now.

export const originProperties = (state: StoreState) => ({
  dappRequestOrigin: getDappRequestOrigin(activeDappSelector(state)),
})

export const sessionProperties = (state: StoreState, session: SessionOrProposal) =>
  getDefaultSessionTrackedProperties(session, activeDappSelector(state))
