import { isAndroid } from './link'

/** Who has said no this often isn't asked again: the system answers for them. */
const LAST_REFUSAL = isAndroid ? 2 : 1

/** A permission of the system, and an owner who always gives the same answer. */
export function permission(isAllowedWhenAsked: boolean) {
  let isGranted = false
  let refusals = 0
  return {
    isGranted: () => isGranted,
    canAskAgain: () => refusals < LAST_REFUSAL,
    /** Android lets an app explain itself to someone who has refused before. */
    mayExplain: () => refusals > 0 && refusals < LAST_REFUSAL,
    ask() {
      if (isAllowedWhenAsked) isGranted = true
      else refusals = Math.min(refusals + 1, LAST_REFUSAL)
      return isGranted
    },
  }
}
