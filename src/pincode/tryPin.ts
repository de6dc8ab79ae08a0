import { pinTried } from 'src/account/actions'
import { currentState, dispatch } from 'src/store/currentStore'
import { pause } from 'src/utils/waiting'

const FREE_TRIES = 5
/** In ms. In half a minute many a phone goes dark, which closes the PIN pad. */
const WAIT = 20_000

let earlierTries: Promise<unknown> = Promise.resolve()

/**
 * Whether a typed PIN is right. After five wrong ones in a row each further try takes its time, also after a restart: a
 * PIN is soon found by whoever may try without end.
 */
export function tryPin(check: () => Promise<boolean>): Promise<boolean> {
  const result = earlierTries.then(async () => {
    const { wrongPins = 0 } = currentState().account
    if (wrongPins >= FREE_TRIES) await pause(WAIT)
    const isRight = await check()
    dispatch(pinTried(isRight))
    return isRight
  })
  earlierTries = result.catch(() => {})
  return result
}
