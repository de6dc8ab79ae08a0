import { useEffect, useEffectEvent, useState } from 'react'
import { useSelector } from 'src/store/hooks'
import { isPayingSelector } from 'src/transactions/selectors'
import { PREPARATION_LIFETIME } from 'src/transactions/sending/consts'

/**
 * For each review, as prices rise: prepares its transactions anew when they are old, and after a payment that
 * has left the review open. Either that was refused, maybe for its price, or only a part of it went out.
 *
 * @param renew leaves what is prepared in place until the new is there
 * @returns true while a payment runs, and then until the transactions are renewed: they must not be signed
 */
export function useRenewal(renew: () => Promise<unknown>, isPrepared: boolean): boolean {
  const isPaying = useSelector(isPayingSelector)
  const [isOutdated, setIsOutdated] = useState(isPaying)
  // Where nothing is prepared, what comes next will be new.
  if (isPaying ? !isOutdated : isOutdated && !isPrepared) setIsOutdated(isPaying)

  const renewLatest = useEffectEvent(async () => {
    await renew()
    setIsOutdated(false)
  })
  const renewIfOutdated = useEffectEvent(() => void (isOutdated && renewLatest()))
  useEffect(() => {
    if (isPaying || !isPrepared) return
    renewIfOutdated()
    let lastTime = Date.now()
    const timer = setInterval(() => {
      const hasSlept = Date.now() - lastTime > 2 * PREPARATION_LIFETIME
      if (hasSlept) setIsOutdated(true)
      lastTime = Date.now()
      void renewLatest()
    }, PREPARATION_LIFETIME)
    return () => clearInterval(timer)
  }, [isPaying, isPrepared])
  return isOutdated
}
