import { useEffect, useState } from 'react'

/** Whether something has been true without a break for that time, in ms. */
export function useHasLasted(isTrue: boolean, time: number) {
  const [hasLasted, setHasLasted] = useState(false)
  useEffect(() => {
    if (!isTrue) return
    const timer = setTimeout(() => setHasLasted(true), time)
    return () => {
      clearTimeout(timer)
      setHasLasted(false)
    }
  }, [isTrue, time])
  return hasLasted
}
