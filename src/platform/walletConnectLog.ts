const nothing = () => {}

const log = {
  level: 'silent',
  child: () => log,
  bindings: () => ({}),
  trace: nothing,
  debug: nothing,
  info: nothing,
  warn: nothing,
  error: nothing,
  fatal: nothing,
}

/**
 * In place of the SDK's logger, which writes out every message and keeps megabytes of them in memory.
 * What fails also reaches the caller.
 */
export const walletConnectLog = log as never
