import { Accelerometer } from 'expo-sensors'

/** In units of the earth's pull. */
const HARD = 2.2
const SAMPLE_MS = 100
/** So many hard jolts within this time are a shake: one alone is a phone put down. */
const JOLTS = 3
const WITHIN_MS = 1000

/** Calls back when the user shakes the phone, until the returned function is called. */
export function onShake(callback: () => void): () => void {
  let jolts: number[] = []
  Accelerometer.setUpdateInterval(SAMPLE_MS)
  const subscription = Accelerometer.addListener(({ x, y, z }) => {
    if (Math.hypot(x, y, z) < HARD) return
    const now = Date.now()
    jolts = [...jolts.filter((time) => now - time < WITHIN_MS), now]
    if (jolts.length >= JOLTS) {
      jolts = []
      callback()
    }
  })
  return () => subscription.remove()
}
