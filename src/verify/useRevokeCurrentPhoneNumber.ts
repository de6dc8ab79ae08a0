import { e164NumberSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { PhoneVerificationEvents } from 'src/analytics/Events'
import { phoneNumberRevoked } from 'src/app/actions'
import { useDispatch, useSelector } from 'src/store/hooks'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { useAsyncCallback } from 'src/utils/useAsync'
import { revokePhoneNumber } from 'src/verify/api'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'verify/hooks/revokeVerification'

/** `execute` gives the number that it has unlinked, or fails. Its caller may have left the screen by then. */
export function useRevokeCurrentPhoneNumber() {
  const dispatch = useDispatch()
  const address = useSelector(walletAddressSelector)
  const e164Number = useSelector(e164NumberSelector)
  const revocation = useAsyncCallback((running: Promise<string>) => running)

  const revoke = async () => {
    const revoked = await unlink(address, e164Number)
    dispatch(phoneNumberRevoked(revoked))
    return revoked
  }
  const execute = () => {
    const running = revoke()
    revocation.execute(running)
    return running
  }
  return { ...revocation, execute }
}

async function unlink(address: string | null, e164Number: string | null) {
  Logger.debug(TAG, 'Initiating request to revoke phone number verification', { address })
  AppAnalytics.track(PhoneVerificationEvents.phone_verification_revoke_start)
  try {
    if (!address || !e164Number) throw new Error('No phone number in the store')
    await revokePhoneNumber(e164Number)
  } catch (error) {
    AppAnalytics.track(PhoneVerificationEvents.phone_verification_revoke_error)
    Logger.warn(TAG, 'Error revoking verification', ensureError(error).message)
    throw error
  }
  AppAnalytics.track(PhoneVerificationEvents.phone_verification_revoke_success)
  return e164Number
}
