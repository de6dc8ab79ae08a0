import { useState } from 'react'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents as Events } from 'src/analytics/Events'
import { issueAppKeyshare, issueSmsCode } from 'src/keylessBackup/api'
import { appKeyshareIssued } from 'src/keylessBackup/slice'
import type { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { useDispatch } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'
import { PhoneNumberVerificationStatus as Status, statusAfter } from 'src/verify/types'

const TAG = 'keylessBackup/hooks'

/**
 * Has one SMS sent, and exchanges its code for the phone number's share. An early code waits until the service
 * has answered, or can't: the SMS may be there all the same.
 */
export function useVerifyPhoneNumber(
  phoneNumber: string,
  keylessBackupFlow: KeylessBackupFlow,
  origin: KeylessBackupOrigin
) {
  const road = { keylessBackupFlow, origin }
  const dispatch = useDispatch()
  const [verificationStatus, setStatus] = useState(Status.NONE)
  const [smsCode, setSmsCode] = useState('')

  const smsRequest = useAsync(
    async () => {
      const tag = `${TAG}/issueSmsCode`
      AppAnalytics.track(Events.cab_issue_sms_code_start, road)
      Logger.debug(tag, 'Initiating request')
      await issueSmsCode(phoneNumber)
      AppAnalytics.track(Events.cab_issue_sms_code_success, road)
      Logger.debug(tag, 'Successfully issued sms code')
    },
    [phoneNumber],
    {
      onError({ message }) {
        AppAnalytics.track(Events.cab_issue_sms_code_error, road)
        Logger.debug(`${TAG}/issueSmsCode`, 'Received error from issueSmsCode', message)
        dispatch(showError(ErrorMessages.PHONE_NUMBER_VERIFICATION_FAILURE))
      },
    }
  )
  useReconnection(!!smsRequest.error, smsRequest.execute)

  useAsync(
    () => {
      if (!smsCode || smsRequest.loading || verificationStatus === Status.SUCCESSFUL)
        return undefined
      setStatus(Status.NONE) // so that a second failure in a row is a change too
      AppAnalytics.track(Events.cab_issue_app_keyshare_start, road)
      Logger.debug(
        `${TAG}/issueAppKeyshare`,
        'Initiating request to issueAppKeyshare to validate code and issue key share'
      )
      return issueAppKeyshare(phoneNumber, smsCode)
    },
    [smsCode, phoneNumber, smsRequest.loading],
    {
      // Not for a screen that was left meanwhile: nothing is backed up or restored behind the user's back.
      onSuccess(issued) {
        if (!issued) return
        AppAnalytics.track(Events.cab_issue_app_keyshare_success, road)
        Logger.debug(`${TAG}/issueAppKeyShare`, 'Successfully verified sms code and got keyshare')
        setStatus(Status.SUCCESSFUL)
        const { keyshare, token } = issued
        dispatch(appKeyshareIssued({ ...road, keyshare, jwt: token, phoneNumber }))
      },
      onError(error) {
        const { message } = error
        AppAnalytics.track(Events.cab_issue_app_keyshare_error, road)
        Logger.debug(`${TAG}/issueAppKeyShare`, 'Received error from issueAppKeyShare', message)
        setStatus(statusAfter(error))
        setSmsCode('') // the same digits may be tried again
      },
    }
  )

  return { setSmsCode, verificationStatus }
}
