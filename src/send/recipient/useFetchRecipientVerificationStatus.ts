import { useState } from 'react'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import { fetchAddressesAndValidate, fetchAddressVerification } from 'src/identity/actions'
import {
  addressToVerificationStatusSelector,
  e164NumberToAddressSelector,
  secureSendPhoneNumberMappingSelector,
} from 'src/identity/selectors'
import { useReconnection } from 'src/networkInfo/useReconnection'
import {
  getRecipientVerificationStatus,
  recipientHasAddress,
  recipientHasNumber,
} from 'src/recipients/recipient'
import { type Recipient, RecipientType, RecipientVerificationStatus } from 'src/recipients/types'
import { useDispatch, useSelector } from 'src/store/hooks'

/** Holds the recipient that the user has picked, and finds out whether they use the app. */
export function useFetchRecipientVerificationStatus() {
  const dispatch = useDispatch()
  const numbers = useSelector(e164NumberToAddressSelector)
  const addresses = useSelector(addressToVerificationStatusSelector)
  const mayAsk = useSelector(phoneNumberVerifiedSelector)
  const [recipient, setRecipient] = useState<Recipient>()

  const setSelectedRecipient = (picked: Recipient) => {
    if (picked.recipientType === RecipientType.PhoneNumber && recipientHasNumber(picked)) {
      dispatch(fetchAddressesAndValidate(picked.e164PhoneNumber))
    } else if (recipientHasAddress(picked) && !addresses[picked.address] && mayAsk) {
      dispatch(fetchAddressVerification(picked.address))
    }
    setRecipient(picked)
  }
  const lookup = useSelector(secureSendPhoneNumberMappingSelector)[recipient?.e164PhoneNumber ?? '']
  useReconnection(
    lookup?.lastFetchSuccessful === false,
    () => recipient && setSelectedRecipient(recipient)
  )

  const { UNKNOWN, UNVERIFIED } = RecipientVerificationStatus
  const isNumber = recipient?.recipientType === RecipientType.PhoneNumber
  // What an earlier lookup found is no answer to this one.
  const isUnanswered = isNumber && (lookup?.isFetchingAddresses || !lookup?.lastFetchSuccessful)
  const status =
    recipient && !isUnanswered
      ? getRecipientVerificationStatus(recipient, numbers, addresses)
      : UNKNOWN
  const staysUnasked = !mayAsk && !isNumber && recipientHasAddress(recipient)
  return {
    recipient,
    recipientVerificationStatus: status === UNKNOWN && staysUnasked ? UNVERIFIED : status,
    setSelectedRecipient,
    unsetSelectedRecipient: () => setRecipient(undefined),
  }
}
