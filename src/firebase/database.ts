import { buffers, eventChannel } from 'redux-saga'
import { checked, type Schema } from 'src/api/checked'
import { DEFAULT_PERSONA_TEMPLATE_ID, FETCH_TIMEOUT_DURATION, FIREBASE_ENABLED } from 'src/config'
import { afterFirstScreen } from 'src/platform/afterFirstScreen'
import { whenLoaded } from 'src/platform/whenLoaded'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { waitAtMost } from 'src/utils/waiting'

// What features read of the realtime database. None of it waits for the sign-in.

const TAG = 'firebase/firebase'

const loadDatabase = () => import('src/platform/realtimeDatabase')
const loadSchemas = () => import('src/api/schemas')

type Schemas = Awaited<ReturnType<typeof loadSchemas>>

/** Keeps the newest value until it is taken. A value that `parse` refuses is logged and left out. */
function valueChannel<Value extends object>(
  path: string,
  parse: (value: unknown, schemas: Schemas) => Value
) {
  if (!FIREBASE_ENABLED) return null
  const warn = (error: unknown) => Logger.warn(TAG, ensureError(error).message)

  return eventChannel<Value>((emit) => {
    let isClosed = false
    let unsubscribe = () => {}
    const subscribe = async () => {
      await afterFirstScreen()
      const { realtimeDatabase } = await whenLoaded(loadDatabase)
      const schemas = await whenLoaded(loadSchemas)
      if (isClosed || !realtimeDatabase.address()) return
      const onChange = (value: unknown) => {
        try {
          emit(parse(value, schemas))
        } catch (error) {
          warn(error)
        }
      }
      unsubscribe = realtimeDatabase.follow(path, onChange, warn)
    }
    subscribe().catch(warn)
    return () => {
      isClosed = true
      unsubscribe()
    }
  }, buffers.sliding(1))
}

/** Follows a list of addresses, which come in lower case. Null in a build without Firebase. */
export const fetchListFromFirebase = async (path: string) =>
  valueChannel<string[]>(path, (value, { address, listOf }) =>
    // The database gives a list with many gaps as an object.
    checked(
      listOf(address, path),
      typeof value === 'object' ? Object.values(value ?? []) : value,
      path
    )
  )

/** Follows an object, whose entries the reader has to check. Null in a build without Firebase. */
export const simpleReadChannel = (path: string) =>
  valueChannel(path, (value, { anyRecord }) => {
    Logger.debug(TAG, `Got value from Firebase for key ${path}`, value)
    // The database gives an object whose keys are small numbers as a list.
    return checked(anyRecord, Array.isArray(value) ? { ...value } : value || {}, path)
  })

export const fetchRewardsSenders = () => fetchListFromFirebase('rewardsSenders')
export const fetchInviteRewardsSenders = () => fetchListFromFirebase('inviteRewardAddresses')
export const fetchCoinbasePaySenders = () => fetchListFromFirebase('coinbasePayAddresses')
export const notificationsChannel = async () => simpleReadChannel('notificationsV2')

/** A build may have Firebase without its database. */
export const hasDatabase = async () =>
  FIREBASE_ENABLED && !!(await loadDatabase()).realtimeDatabase.address()

/** A node's value, checked by the schema. That of an empty node is null. */
export async function readOnceFromFirebase<Value>(
  path: string,
  schema: Schema<Value>
): Promise<Value> {
  const { realtimeDatabase } = await loadDatabase()
  if (!realtimeDatabase.address()) {
    throw new Error(`Can't read ${path}: the build has no database`)
  }
  const controller = new AbortController()
  const reading = realtimeDatabase.read(path, controller.signal)
  const value = await waitAtMost(FETCH_TIMEOUT_DURATION, reading)
  if (value === undefined) {
    controller.abort()
    throw new Error(`Reading from Firebase @ ${path} timed out.`)
  }
  return checked(schema, value, path)
}

export const getPersonaTemplateId = async () =>
  (await hasDatabase())
    ? readOnceFromFirebase('persona/templateId', (await loadSchemas()).shortText)
    : DEFAULT_PERSONA_TEMPLATE_ID
