import { keyValueStore } from 'src/platform/keyValueStore'
import { Logger } from 'src/utils/Logger'

// An app that ends in an error soon after its start would do so again if it went on with the same things.

const TAG = 'app/failedStarts'
const KEY = 'failed-starts'
/** In ms. Dapps' questions need the longest to show. */
const START_TAKES = 60_000

const startedAt = Date.now()
let hasFailed = false

const earlierFailures = keyValueStore.get(KEY).then(
  (text) => Number(text) || 0,
  () => 0
)
const store = (failures: number) =>
  keyValueStore
    .set(KEY, `${failures}`)
    .catch((error) => Logger.warn(TAG, 'Could not note how the start went', error))

void earlierFailures.then((failures) => {
  if (failures) setTimeout(() => !hasFailed && store(0), START_TAKES)
})

/**
 * Whether the last two starts ended in an error. This one then goes without whatever came from outside and was
 * waiting: whoever takes up such a thing at the start asks here first, and leaves it out. The wallet itself
 * is never left out.
 */
export const startsWithoutWaiting = async () => (await earlierFailures) >= 2

/** The app has ended in an error. One that the system ends, or the user, has not. */
export async function noteFailure(): Promise<void> {
  if (hasFailed || Date.now() - startedAt > START_TAKES) return
  hasFailed = true
  await store((await earlierFailures) + 1)
}
