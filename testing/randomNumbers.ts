/** Numbers from 0 to 1, the same for the same seed. */
export function randomNumbers(seed: number) {
  let state = seed * 7919
  return () => {
    state = (state * 48_271) % 2_147_483_647
    return state / 2_147_483_647
  }
}
