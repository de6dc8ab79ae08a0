/*
 * Runs the e-mail sign-in for a screen and reports which connection is busy. Signing in first
 * resets the backup state, then waits for the provider; a token moves the user to the phone number
 * and is handed to the store, where the saga picks it up to fetch the e-mail's share. A cancelled
 * login and a failed one both free the button, but only the failure shows an error.
 */
import { useState } from 'react'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import { AUTH0_CLIENT_ID, AUTH0_DOMAIN } from 'src/config'
import { auth0SignInCompleted, keylessBackupStarted } from 'src/keylessBackup/slice'
import type { Road } from 'src/keylessBackup/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { type Connection, signIn } from 'src/platform/signIn'
import { useDispatch } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { useAsyncCallback } from 'src/utils/useAsync'

const TAG = 'keylessBackup/SignInWithEmail'

/** The button stays busy while the next screen comes in. */
const BUSY_AFTER_SUCCESS_MS = 1000

/** Wins the e-mail factor, and goes on to the phone number. */
export function useSignIn(road: Road) {
  const dispatch = useDispatch()
  const [running, setRunning] = useState<Connection>()

  const { execute } = useAsyncCallback(
    async (connection: Connection) => {
      setRunning(connection)
      // Must come before the sign-in: it clears the earlier shares and makes the saga cancel a
      // retrieval still under way.
      dispatch(keylessBackupStarted({ keylessBackupFlow: road.keylessBackupFlow }))
      AppAnalytics.track(KeylessBackupEvents.cab_sign_in_start, { ...road, provider: connection })
      Logger.debug(TAG, 'Starting auth0 login')
      const clientId = AUTH0_CLIENT_ID ?? ''
      const credentials = await signIn({ domain: AUTH0_DOMAIN, clientId, connection })
      // No credentials counts as a cancel, not an error, so onSuccess gets undefined and shows no
      // alert.
      if (!credentials) return undefined
      if (!credentials.idToken) throw new Error('got an empty token from auth0')
      return { idToken: credentials.idToken, provider: connection }
    },
    {
      // Not for a screen that was left while the sign-in was open.
      onSuccess(signedIn) {
        if (!signedIn) {
          Logger.debug(TAG, 'login cancelled')
          setRunning(undefined)
          return
        }
        const { idToken, provider } = signedIn
        navigate(Screens.KeylessBackupPhoneInput, road)
        // Sets off the retrieval of the share, which goes on while the user types the number.
        dispatch(auth0SignInCompleted({ idToken }))
        AppAnalytics.track(KeylessBackupEvents.cab_sign_in_success, { ...road, provider })
        setTimeout(() => setRunning(undefined), BUSY_AFTER_SUCCESS_MS)
      },
      onError({ message }) {
        Logger.warn(TAG, 'login failed', message)
        dispatch(showError(ErrorMessages.PHONE_NUMBER_VERIFICATION_FAILURE))
        setRunning(undefined)
      },
    }
  )
  return { running, signInWith: execute }
}
