/*
 * Ties each WalletConnect analytics event to the properties that must be sent with it. The shapes
 * build on one another: a session adds what is known of the dapp to the origin, a request adds its
 * RPC fields to the session, and a rejection or denial adds its reason. An `_error` event takes
 * the shape of its `_success` event and `Failure` on top.
 */
import type { WalletConnectEvents } from 'src/analytics/Events'
import type { DappRequestOrigin, Failure, WalletConnectPairingOrigin } from 'src/analytics/types'

/**
 * Every event below carries this, directly or through `SessionProperties`.
 */
type Origin = { dappRequestOrigin: DappRequestOrigin }

/**
 * The template key admits names that end in `Events`, `Chains` or `Methods`, so another namespace
 * needs no change here. A named field with such an ending would have to fit the list type too.
 */
export type SessionProperties = Origin & {
  version: 2
  dappName: string
  dappUrl: string
  dappDescription: string
  dappIcon?: string
  relayProtocol?: string
  /** For each required namespace, as "eip155Chains". */
  [list: `${string}${'Events' | 'Chains' | 'Methods'}`]: string[] | undefined
}

export type RequestProperties = {
  requestChainId: string
  requestId: number
  requestJsonrpc: string
  requestMethod: string
}

type Rejection = SessionProperties & { rejectReason: string }
type Request = SessionProperties & RequestProperties
type Denial = Request & { denyReason: string }

export interface WalletConnectEventProperties {
  /**
   * Only the start tells how the pairing began; the later events keep just `dappRequestOrigin`.
   */
  [WalletConnectEvents.wc_pairing_start]: Origin & { origin: WalletConnectPairingOrigin }
  [WalletConnectEvents.wc_pairing_success]: Origin
  [WalletConnectEvents.wc_pairing_error]: Origin & Failure
  [WalletConnectEvents.wc_session_propose]: SessionProperties
  [WalletConnectEvents.wc_session_approve_start]: SessionProperties
  [WalletConnectEvents.wc_session_approve_success]: SessionProperties
  [WalletConnectEvents.wc_session_approve_error]: SessionProperties & Failure
  [WalletConnectEvents.wc_session_reject_start]: Rejection
  [WalletConnectEvents.wc_session_reject_success]: Rejection
  [WalletConnectEvents.wc_session_reject_error]: Rejection & Failure
  [WalletConnectEvents.wc_session_remove_start]: SessionProperties
  [WalletConnectEvents.wc_session_remove_success]: SessionProperties
  [WalletConnectEvents.wc_session_remove_error]: SessionProperties & Failure
  [WalletConnectEvents.wc_request_propose]: Request
  [WalletConnectEvents.wc_request_accept_start]: Request
  [WalletConnectEvents.wc_request_accept_success]: Request
  [WalletConnectEvents.wc_request_accept_error]: Request & Failure
  [WalletConnectEvents.wc_request_deny_start]: Denial
  [WalletConnectEvents.wc_request_deny_success]: Denial
  [WalletConnectEvents.wc_request_deny_error]: Denial & Failure
  [WalletConnectEvents.wc_copy_request_payload]: Request
}
