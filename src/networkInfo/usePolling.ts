import { useEffect, useEffectEvent } from 'react'
import { appStateSelector } from 'src/app/selectors'
import { AppState } from 'src/app/types'
import { isAppConnected } from 'src/networkInfo/selectors'
import { useSelector } from 'src/store/hooks'
import { growingPause } from 'src/utils/waiting'

const POLL_INTERVAL_MS = 10_000

/**
 * Polls at once, and on as long as the caller lives and the app is in sight: less and less often while it fails.
 * Starts over when `subject` changes, and when the user or the network comes back.
 * @param poll tells whether it has failed
 */
export function usePolling(poll: () => Promise<boolean>, subject: string) {
  const isInSight = useSelector(appStateSelector) === AppState.Active
  const isConnected = useSelector(isAppConnected)
  const onTime = useEffectEvent(poll)
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new subject shouldn't wait for the timer
  useEffect(() => {
    if (!isInSight) return
    const pause = growingPause(2 * POLL_INTERVAL_MS, 5 * 60_000)
    let timer: ReturnType<typeof setTimeout> | undefined
    let isOver = false
    const pollOn = async () => {
      const hasFailed = await onTime()
      if (!hasFailed) pause.failures = 0
      if (!isOver) timer = setTimeout(pollOn, hasFailed ? pause.next() : POLL_INTERVAL_MS)
    }
    void pollOn()
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [subject, isInSight, isConnected])
}
