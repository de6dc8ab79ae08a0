import { useEffect, useEffectEvent, useRef } from 'react'
import { isAppConnected } from 'src/networkInfo/selectors'
import { useSelector } from 'src/store/hooks'

/** Has what a screen could not get by itself asked for again once the network is back. */
export function useReconnection(hasFailed: boolean, askAgain: () => unknown) {
  const isConnected = useSelector(isAppConnected)
  // A failure that is there at the first drawing has happened with the network as it is now.
  const wasConnected = useRef(isConnected)
  const onReturn = useEffectEvent(() => {
    if (hasFailed) askAgain()
  })
  useEffect(() => {
    if (isConnected && !wasConnected.current) onReturn()
    wasConnected.current = isConnected
  }, [isConnected])
}
