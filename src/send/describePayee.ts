import { getRecipientFromAddress, recipientHasName } from 'src/recipients/recipient'
import type { Payee, RecipientInfo } from 'src/recipients/types'
import { quoted } from 'src/utils/text'

/** Whom a payment goes to, as the wallet calls them, and what they say their name is when they were never paid. */
export function describePayee(recipient: Payee, info: RecipientInfo) {
  // Since the payee was chosen the number may have got another wallet, or another owner in the address book.
  const payee =
    recipient.e164PhoneNumber || recipient.claimedName
      ? getRecipientFromAddress(recipient.address, info)
      : recipient
  return { payee, claim: recipientHasName(payee) ? '' : quoted(recipient.claimedName) }
}
