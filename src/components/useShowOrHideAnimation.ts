import { useEffect, useEffectEvent } from 'react'
import { type SharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

const SHOW_MS = 200
const HIDE_MS = 150

/**
 * Drives `progress` to 1 while `showing` and back to 0 after it. `onShow` is called as the way up
 * starts, `onHide` once the way down has ended; a way down that is cut short calls nothing.
 */
export function useShowOrHideAnimation(
  progress: SharedValue<number>,
  showing: boolean,
  onShow: () => void,
  onHide: () => void
) {
  const tellShown = useEffectEvent(onShow)
  // The news of the end takes a moment, in which the way up may have begun.
  const tellHidden = useEffectEvent(() => {
    if (!showing) onHide()
  })
  useEffect(() => {
    if (showing) {
      progress.set(withTiming(1, { duration: SHOW_MS }))
      tellShown()
      return
    }
    progress.set(
      withTiming(0, { duration: HIDE_MS }, (finished) => {
        if (finished) {
          scheduleOnRN(tellHidden)
        }
      })
    )
  }, [showing, progress])
}
