import { type EffectCallback, useEffect, useEffectEvent } from 'react'

/** Runs once, after the first drawing. What it returns runs when the component goes. */
export function useOnMount(effect: EffectCallback): void {
  const run = useEffectEvent(effect)
  useEffect(() => run(), [])
}
