import { useEffect, useEffectEvent } from 'react'
import { isAppConnected } from 'src/networkInfo/selectors'
import { useSelector } from 'src/store/hooks'

/** Has what a screen could not get by itself asked for again once the network is back. */
export function useReconnection(hasFailed: boolean, askAgain: () => unknown) {
  const isConnected = useSelector(isAppConnected)
  const onConnection = useEffectEvent(() => {
    if (isConnected && hasFailed) askAgain()
  })
  // biome-ignore lint/correctness/useExhaustiveDependencies: a connection that is back is worth a try
  useEffect(() => onConnection(), [isConnected])
}
