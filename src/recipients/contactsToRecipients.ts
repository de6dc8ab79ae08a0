import { type RecipientCache, RecipientType } from 'src/recipients/types'
import { Logger } from 'src/utils/Logger'
import { parsePhoneNumber } from 'src/utils/phoneNumbers'
import { nameOf } from 'src/utils/text'

const TAG = 'recipients/recipient'

export interface DeviceContact {
  recordID?: string
  id?: string
  displayName?: string | null
  phoneNumbers?: { number: string }[] | null
}

/**
 * The device's contacts by E.164 number. Of those with one number the first that has a name counts.
 * @param defaultCountryCode for numbers that are written without a calling code, such as "+1".
 * @param recipients those of the contacts before these, to which they are added.
 */
export function contactsToRecipients(
  contacts: DeviceContact[],
  defaultCountryCode?: string | null,
  recipients: RecipientCache = {}
): RecipientCache {
  try {
    for (const { recordID, id, displayName, phoneNumbers } of contacts) {
      for (const { number } of phoneNumbers ?? []) {
        const e164PhoneNumber = parsePhoneNumber(number, defaultCountryCode)?.e164Number
        if (!e164PhoneNumber || recipients[e164PhoneNumber]?.name) continue
        recipients[e164PhoneNumber] = {
          name: displayName ? nameOf(displayName) : undefined,
          displayNumber: nameOf(number), // may hold other words, too
          e164PhoneNumber,
          contactId: recordID || id,
          recipientType: RecipientType.PhoneNumber,
        }
      }
    }
    return recipients
  } catch (error) {
    Logger.error(TAG, 'Failed to build recipients cache', error)
    throw error
  }
}
