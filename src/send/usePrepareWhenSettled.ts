import { type DependencyList, useEffectEvent, useLayoutEffect } from 'react'

/** How long a transfer must stay the same before the chain is asked for its fee. */
const PREPARE_AFTER_MS = 250

/** Drops what is prepared whenever one of the `inputs` changes, and prepares anew once they stay the same. */
export function usePrepareWhenSettled(
  prepare: () => void,
  clear: () => void,
  inputs: DependencyList
) {
  const prepareLatest = useEffectEvent(prepare)
  const clearLatest = useEffectEvent(clear)
  // Before anything is painted: no tap may meet a new amount beside the old one's transactions.
  useLayoutEffect(() => {
    clearLatest()
    const timer = setTimeout(prepareLatest, PREPARE_AFTER_MS)
    return () => clearTimeout(timer)
    // biome-ignore lint/correctness/useExhaustiveDependencies: the caller says what needs new transactions
  }, inputs)
}
