import { useEffect, useEffectEvent } from 'react'
import { POLL_INTERVAL_MS } from 'src/transactions/feed/consts'

/** Polls at once, and on as long as the caller lives; starts over when `subject` changes. */
export function usePolling(poll: () => unknown, subject: string) {
  const onTime = useEffectEvent(poll)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new subject shouldn't wait for the timer
  useEffect(() => {
    onTime()
    const timer = setInterval(() => onTime(), POLL_INTERVAL_MS)
    return () => clearInterval(timer)
  }, [subject])
}
