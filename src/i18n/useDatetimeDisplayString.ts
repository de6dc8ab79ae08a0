import { useSyncExternalStore } from 'react'
import { useTranslation } from 'react-i18next'
import { AppState } from 'react-native'
import { getDatetimeDisplayString } from 'src/i18n/time'

const LOOK_EVERY_MS = 60_000

/** Nobody tells of a new time zone. It mostly changes while the app is out of sight. */
function followTimeZone(look: () => void) {
  const subscription = AppState.addEventListener('change', look)
  const timer = setInterval(look, LOOK_EVERY_MS)
  return () => {
    subscription.remove()
    clearInterval(timer)
  }
}

/** Where the user is by now. */
export function useDatetimeDisplayString(timestamp: number): string {
  const { i18n } = useTranslation()
  return useSyncExternalStore(followTimeZone, () => getDatetimeDisplayString(timestamp, i18n))
}
