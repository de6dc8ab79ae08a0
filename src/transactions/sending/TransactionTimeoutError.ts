import { ErrorMessages } from 'src/alert/ErrorMessages'

/**
 * No node has said whether it took the last transaction of a send. This is not a failure: the transaction
 * and its standby record are stored, the watcher goes on sending it, and it may be mined at any time.
 *
 * So a feature treats it as pending. It shows no failure and doesn't offer the payment again; it goes on
 * with `hashes` as if they had been returned (a dapp gets the hash), or leaves the rest to the feed.
 */
export class TransactionTimeoutError extends Error {
  /** One for each transaction of the send, in their order. */
  readonly hashes: string[]

  constructor(hashes: string[]) {
    super(ErrorMessages.TRANSACTION_TIMEOUT)
    this.name = 'TransactionTimeoutError'
    this.hashes = hashes
  }
}
