import { useEffect } from 'react'
import { useTokenInfo } from 'src/tokens/hooks'
import { Logger } from 'src/utils/Logger'

/** For a screen that shows nothing without its token; the log says why. */
export function useTokenOrLog(tokenId: string, tag: string) {
  const token = useTokenInfo(tokenId)
  const isKnown = !!token
  useEffect(() => {
    if (!isKnown) Logger.error(tag, 'Token is undefined')
  }, [isKnown, tag])
  return token
}
