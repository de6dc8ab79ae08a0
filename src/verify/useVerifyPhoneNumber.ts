import { useState } from 'react'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PhoneVerificationEvents } from 'src/analytics/Events'
import { phoneNumberVerificationCompleted } from 'src/app/actions'
import { inviterAddressSelector } from 'src/app/selectors'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { useDispatch, useSelector } from 'src/store/hooks'
import { getPhoneHash } from 'src/utils/getPhoneHash'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'
import { requestSmsCode, verifySmsCode } from 'src/verify/api'
import { PhoneNumberVerificationStatus as Status, statusAfter } from 'src/verify/types'

// Of an error only the message is logged: the service's answer may quote the number or the code.
const REQUEST_TAG = 'verify/hooks/requestVerificationCode'
const CHECK_TAG = 'verify/hooks/validateVerificationCode'

/**
 * Has an SMS sent at once, and checks each code as soon as the verification has its id. Without one, since the
 * request has failed, no code can be right.
 */
export function useVerifyPhoneNumber(phoneNumber: string, countryCallingCode: string) {
  const dispatch = useDispatch()
  const inviterAddress = useSelector(inviterAddressSelector)
  const [verificationStatus, setStatus] = useState(Status.NONE)
  const [verificationId, setVerificationId] = useState('')
  const [smsCode, setSmsCode] = useState('')

  const report = (status: Status) =>
    setStatus((before) => (before === Status.SUCCESSFUL ? before : status))

  // Also runs when the screen was left meanwhile: the service has linked the number all the same.
  const complete = () => {
    report(Status.SUCCESSFUL)
    dispatch(phoneNumberVerificationCompleted(phoneNumber, countryCallingCode))
  }

  const codeRequest = useAsync(
    async (signal) => {
      Logger.debug(REQUEST_TAG, 'Initiating request to verifyPhoneNumber')
      const id = await requestSmsCode(phoneNumber, inviterAddress)
      if (id) {
        if (!signal.aborted) setVerificationId(id) // else another SMS was asked for
        AppAnalytics.track(PhoneVerificationEvents.phone_verification_code_request_success)
        Logger.debug(
          REQUEST_TAG,
          `Successfully initiated phone number verification with verificationId: ${id}`
        )
      } else {
        Logger.debug(REQUEST_TAG, 'Phone number already verified')
        AppAnalytics.track(PhoneVerificationEvents.phone_verification_restore_success)
        complete()
      }
    },
    [phoneNumber],
    {
      onError({ message }) {
        Logger.debug(REQUEST_TAG, 'Received error from verifyPhoneNumber service', message)
        dispatch(showError(ErrorMessages.PHONE_NUMBER_VERIFICATION_FAILURE))
      },
    }
  )

  useReconnection(!!codeRequest.error, codeRequest.execute)

  const hasNoId = !verificationId && codeRequest.status === 'error'
  useAsync(
    async () => {
      if (!smsCode || !(verificationId || hasNoId)) return
      report(Status.NONE) // so that a second failure in a row is a change too
      AppAnalytics.track(PhoneVerificationEvents.phone_verification_code_verify_start)
      Logger.debug(
        CHECK_TAG,
        `Initiating request to verifySmsCode with verificationId: ${verificationId}`
      )
      if (hasNoId) throw new Error('The request for an SMS has failed')
      await verifySmsCode(phoneNumber, verificationId, smsCode)
      AppAnalytics.track(PhoneVerificationEvents.phone_verification_code_verify_success, {
        phoneNumberHash: getPhoneHash(phoneNumber),
        inviterAddress,
      })
      Logger.debug(CHECK_TAG, 'Successfully verified phone number')
      complete()
    },
    [smsCode, phoneNumber, verificationId, hasNoId],
    {
      onError(error) {
        AppAnalytics.track(PhoneVerificationEvents.phone_verification_code_verify_error)
        Logger.debug(
          CHECK_TAG,
          `Received error from verifySmsCode service for verificationId: ${verificationId}`,
          error.message
        )
        report(statusAfter(error))
        setSmsCode('') // the same digits may be tried again
      },
    }
  )

  return { resendSms: codeRequest.execute, setSmsCode, verificationStatus }
}
