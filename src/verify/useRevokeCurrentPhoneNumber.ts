import { e164NumberSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PhoneVerificationEvents } from 'src/analytics/Events'
import { phoneNumberRevoked } from 'src/app/actions'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { useAsyncCallback } from 'src/utils/useAsync'
import { revokePhoneNumber } from 'src/verify/api'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'verify/hooks/revokeVerification'

/** `execute` gives the number that it unlinked, or nothing when it failed or the screen was left. */
export function useRevokeCurrentPhoneNumber({ onError }: { onError: () => void }) {
  const dispatch = useDispatch()
  const address = useSelector(walletAddressSelector)
  const e164Number = useSelector(e164NumberSelector)

  return useAsyncCallback(
    async () => {
      Logger.debug(TAG, 'Initiating request to revoke phone number verification', { address })
      AppAnalytics.track(PhoneVerificationEvents.phone_verification_revoke_start)
      if (!address || !e164Number) throw new Error('No phone number in the store')
      await revokePhoneNumber(e164Number)
      AppAnalytics.track(PhoneVerificationEvents.phone_verification_revoke_success)
      dispatch(phoneNumberRevoked(e164Number))
      return e164Number
    },
    {
      onError({ message }) {
        AppAnalytics.track(PhoneVerificationEvents.phone_verification_revoke_error)
        Logger.warn(TAG, 'Error revoking verification', message)
        onError()
      },
    }
  )
}
