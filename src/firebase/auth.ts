/*
 * Signs in first, because the record to write lies under the id that the sign-in gives. A failed
 * step rejects the call.
 */
import { firebaseAuth } from 'src/platform/firebaseAuth'
import { realtimeDatabase } from 'src/platform/realtimeDatabase'
import { Logger } from 'src/utils/Logger'

const TAG = 'firebase/firebase'

/** Signs in as a nameless user, and notes in the database which wallet that user is. */
export async function initializeAuth(address: string) {
  Logger.info(TAG, 'Initializing Firebase auth')
  const userId = await firebaseAuth.signIn()
  if (!userId) {
    throw new Error('No Firebase user specified')
  }
  await realtimeDatabase.update(`users/${userId}`, (user) => {
    if (!user) return { address }
    const noted = (user as { address?: unknown }).address
    // A record with this address gives no new one; '0xa' noted and '0xb' passed gives { address:
    // '0xb' }.
    if (noted === undefined || noted === address) return undefined
    Logger.debug(TAG, "User address in the db doesn't match persisted address - updating address")
    return { address }
  })
  Logger.info(TAG, 'Firebase Auth initialized successfully')
}
