import { useEffect, useEffectEvent } from 'react'
import { AppState } from 'react-native'
import { LIFETIME_MS } from 'src/pincode/PasswordCache'
import { startStopwatch } from 'src/utils/stopwatch'

const CHECK_INTERVAL_MS = 1000

/**
 * Ends what the PIN has opened once the app has forgotten it, or has left sight: the phone may be in other hands when
 * it comes back.
 */
export function useForgetting(isOpen: boolean, close: () => void, lastsOutOfSight = false) {
  const onForgotten = useEffectEvent(close)
  useEffect(() => {
    if (!isOpen) return
    const age = startStopwatch()
    const check = () => {
      const isLeft = !lastsOutOfSight && AppState.currentState === 'background'
      if (isLeft || age() >= LIFETIME_MS) onForgotten()
    }
    check()
    const timer = setInterval(check, CHECK_INTERVAL_MS)
    const subscription = AppState.addEventListener('change', check)
    return () => {
      clearInterval(timer)
      subscription.remove()
    }
  }, [isOpen, lastsOutOfSight])
}
