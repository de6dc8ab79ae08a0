import { type DependencyList, useEffectEvent, useLayoutEffect } from 'react'
import { PREPARE_AFTER_MS } from 'src/send/consts'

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
