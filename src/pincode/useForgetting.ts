import { useEffect, useEffectEvent } from 'react'
import { AppState } from 'react-native'
import { LIFETIME_MS } from 'src/pincode/PasswordCache'
import { startStopwatch } from 'src/utils/stopwatch'

const CHECK_INTERVAL_MS = 1000

/**
 * Ends what the PIN has opened, once the app has forgotten it. A phone that sleeps halts the timers, so the time is
 * read anew whenever the app comes back.
 */
export function useForgetting(isOpen: boolean, close: () => void) {
  const onForgotten = useEffectEvent(close)
  useEffect(() => {
    if (!isOpen) return
    const age = startStopwatch()
    const check = () => {
      if (age() >= LIFETIME_MS) onForgotten()
    }
    const timer = setInterval(check, CHECK_INTERVAL_MS)
    const subscription = AppState.addEventListener('change', check)
    return () => {
      clearInterval(timer)
      subscription.remove()
    }
  }, [isOpen])
}
