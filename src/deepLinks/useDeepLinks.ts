import { useEffect } from 'react'
import { openDeepLink } from 'src/app/actions'
import { startsWithoutWaiting } from 'src/app/failedStarts'
import { getAppLocked, pendingDeepLinkSelector } from 'src/app/selectors'
import { linkMayOpenSelector } from 'src/deepLinks/selectors'
import { takeLinksWaitingInMemory, takeTappedLink } from 'src/deepLinks/takeLink'
import { isPinScreenOpen } from 'src/pincode/untilPinIsTyped'
import { followLinks } from 'src/platform/links'
import { currentState } from 'src/store/currentStore'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'

/** Takes the links that reach the app, and opens those that have waited, in their order. */
export function useDeepLinks() {
  const dispatch = useDispatch()
  const mayOpen = useSelector(linkMayOpenSelector)
  const pending = useSelector(pendingDeepLinkSelector)

  useEffect(
    () =>
      followLinks(
        takeTappedLink,
        (error) =>
          Logger.error('useDeepLinks', 'Could not read the link that opened the app', error),
        startsWithoutWaiting,
        () => getAppLocked(currentState()) || isPinScreenOpen()
      ),
    []
  )

  useEffect(() => {
    if (!mayOpen) return
    for (const { url, isSecureOrigin } of pending ? [pending] : takeLinksWaitingInMemory()) {
      dispatch(openDeepLink(url, isSecureOrigin))
    }
  }, [mayOpen, pending, dispatch])
}
