/** A request that a provider refused or didn't answer. It quotes nothing of what was sent. */
export class FiatConnectClientError extends Error {
  override readonly name = 'FiatConnectClientError'

  /**
   * @param fiatConnectError the protocol's code for a refusal, such as "ResourceExists". Without one the
   *   provider may have acted or not: it didn't answer, or something on the way did.
   * @param isVerdict the provider has done nothing, and won't
   */
  constructor(
    message: string,
    readonly fiatConnectError?: string,
    readonly isVerdict = false
  ) {
    super(message)
  }
}

/** The payment of a transfer out has failed, or its outcome is unknown. */
export class FiatConnectTxError extends Error {
  override readonly name = 'FiatConnectTxError'

  /** @param txPossiblyPending it may yet be mined, so it must not be made again */
  constructor(
    message: string,
    readonly txPossiblyPending: boolean,
    readonly error: Error
  ) {
    super(message)
  }
}
