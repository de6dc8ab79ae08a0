import { useEffect, useEffectEvent } from 'react'
import { appStateSelector } from 'src/app/selectors'
import { AppState } from 'src/app/types'
import { longerPause } from 'src/networkInfo/keepAsking'
import { isAppConnected } from 'src/networkInfo/selectors'
import { useSelector } from 'src/store/hooks'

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
    let pause = POLL_INTERVAL_MS
    let timer: ReturnType<typeof setTimeout> | undefined
    let isOver = false
    const pollOn = async () => {
      pause = (await onTime()) ? longerPause(pause) : POLL_INTERVAL_MS
      if (!isOver) timer = setTimeout(pollOn, pause)
    }
    void pollOn()
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [subject, isInSight, isConnected])
}
