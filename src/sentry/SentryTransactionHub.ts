import { errorReporting } from 'src/platform/errorReporting'
import { type SentryTransaction, SentryTransactions } from 'src/sentry/SentryTransactions'

let openTraces: { op: string; finish: () => void }[] = []

/** The performance traces under way. */
export const SentryTransactionHub = {
  startTransaction(transaction: SentryTransaction): void {
    const { name, op } = SentryTransactions[transaction]
    openTraces.push({ op, finish: errorReporting.startTrace({ name, op }) })
  },
  /** Finishes the oldest trace of this kind; any others are given up. */
  finishTransaction(transaction: SentryTransaction): void {
    const { op } = SentryTransactions[transaction]
    openTraces.find((trace) => trace.op === op)?.finish()
    SentryTransactionHub.giveUpTransaction(transaction)
  },
  /** Drops traces whose work ended otherwise, or the next one would be measured from their start. */
  giveUpTransaction(transaction: SentryTransaction): void {
    const { op } = SentryTransactions[transaction]
    openTraces = openTraces.filter((trace) => trace.op !== op)
  },
}
