import { pinTried } from 'src/account/actions'
import { currentState, dispatch, flushState } from 'src/store/currentStore'
import { pause } from 'src/utils/waiting'

const FREE_TRIES = 5
/** In ms. In half a minute many a phone goes dark, which closes the PIN pad. */
const WAIT = 20_000

let earlierTries: Promise<unknown> = Promise.resolve()

/**
 * Whether a typed PIN is right. After five wrong ones in a row each further try takes its time, also after a restart: a
 * PIN is soon found by whoever may try without end. So a try is noted before it is made, and takes its time, too, when
 * that fails, as on a full disk.
 */
export function tryPin(check: () => Promise<boolean>): Promise<boolean> {
  const result = earlierTries.then(async () => {
    const { wrongPins = 0 } = currentState().account
    dispatch(pinTried(false))
    const isNoted = await flushState().then(
      () => true,
      () => false // logged where it failed
    )
    if (wrongPins >= FREE_TRIES || !isNoted) await pause(WAIT)
    const isRight = await check()
    if (isRight) dispatch(pinTried(true))
    return isRight
  })
  earlierTries = result.catch(() => {})
  return result
}
