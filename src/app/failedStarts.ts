import { AppState } from 'react-native'
import { keyValueStore } from 'src/platform/keyValueStore'
import { Logger } from 'src/utils/Logger'

// An app that ends in an error soon after its start, or stands still, would do so again if it went on with the same things.

const TAG = 'app/failedStarts'
const KEY = 'failed-starts'
/** In ms. Dapps' questions need the longest to show. */
const START_TAKES = 60_000

const startedAt = Date.now()
let hasFailed = false
let leavesOut = false

const earlierFailures = keyValueStore.get(KEY).then(
  (text) => Number(text) || 0,
  () => 0
)
const store = (failures: number) =>
  keyValueStore
    .set(KEY, `${failures}`)
    .catch((error) => Logger.warn(TAG, 'Could not note how the start went', error))

void earlierFailures.then((failures) => {
  // Whoever leaves an app that moves ends it without a fault. One that stands still doesn't notice.
  const note = (state: string) => {
    if (!hasFailed) void store(state === 'active' ? failures + 1 : failures)
  }
  note(AppState.currentState)
  const subscription = AppState.addEventListener('change', note)
  setTimeout(() => {
    subscription.remove()
    if (!hasFailed) void store(0)
  }, START_TAKES)
})

/**
 * Whether the last two starts have failed. This one then goes without whatever came from outside and was waiting: whoever
 * takes up such a thing at the start asks here first, and leaves it out. The wallet itself is never left out.
 */
export async function startsWithoutWaiting() {
  leavesOut = (await earlierFailures) >= 2
  return leavesOut
}

/** A picture of a few bytes can take days to draw. Known once the stored state is. */
export const leavesOutPictures = () => leavesOut

/** The app has ended in an error. One that the system ends, or the user, has not. */
export async function noteFailure(): Promise<void> {
  if (hasFailed || Date.now() - startedAt > START_TAKES) return
  hasFailed = true
  await store((await earlierFailures) + 1)
}
