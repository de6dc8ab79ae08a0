import { setUserContactDetails } from 'src/account/actions'
import { defaultCountryCodeSelector, e164NumberSelector } from 'src/account/selectors'
import { showErrorOrFallback } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { IdentityEvents } from 'src/analytics/Events'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import {
  cancelImportContacts,
  contactsSaved,
  endImportContacts,
  updateImportContactsProgress,
} from 'src/identity/actions'
import { hasGrantedContactsPermission } from 'src/identity/addressBook'
import { postContacts } from 'src/identity/api'
import { lastSavedContactsHashSelector } from 'src/identity/selectors'
import { contacts } from 'src/platform/contacts'
import { setPhoneRecipientCache } from 'src/recipients/actions'
import { contactsToRecipients } from 'src/recipients/contactsToRecipients'
import { phoneRecipientCacheSelector } from 'src/recipients/selectors'
import { ImportContactsStatus, type RecipientCache } from 'src/recipients/types'
import { SentryTransactionHub } from 'src/sentry/SentryTransactionHub'
import { SentryTransaction } from 'src/sentry/SentryTransactions'
import { getFeatureGate } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import { ensureError } from 'src/utils/ensureError'
import { calculateSha256Hash } from 'src/utils/hash'
import { Logger } from 'src/utils/Logger'
import { getConnectedAccount } from 'src/web3/saga'
import { call, delay, put, race, select, spawn, take } from 'typed-redux-saga'

const TAG = 'identity/contactMapping'
export const IMPORT_CONTACTS_TIMEOUT = 60_000
/** Reading a number takes cheap phones a few milliseconds, and between two turns the screen may draw. */
const CONTACTS_A_TURN = 5

/** What the address book held when it was read last. Most often it is the same. */
let lastRead = ''

export function* doImportContactsWrapper() {
  yield* call(getConnectedAccount)
  Logger.debug(TAG, 'Importing user contacts')
  try {
    const { cancelled, timedOut } = yield* race({
      done: call(doImportContacts),
      cancelled: take(cancelImportContacts),
      timedOut: delay(IMPORT_CONTACTS_TIMEOUT),
    })
    if (timedOut) throw new Error('Import Contacts timed out')
    Logger.debug(
      TAG,
      cancelled ? 'Import Contacts cancelled' : 'Import Contacts completed successfully'
    )
    Logger.debug(TAG, 'Done importing user contacts')
    yield* put(endImportContacts(true))
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.error(TAG, 'Error importing user contacts', error)
    AppAnalytics.track(IdentityEvents.contacts_import_error, { error: error.message })
    yield* put(showErrorOrFallback(error, ErrorMessages.IMPORT_CONTACTS_FAILED))
    yield* put(endImportContacts(false))
  }
}

function* doImportContacts() {
  if (!(yield* call(hasGrantedContactsPermission))) {
    Logger.warn(TAG, 'Contact permissions denied. Skipping import.')
    AppAnalytics.track(IdentityEvents.contacts_import_permission_denied)
    return
  }
  AppAnalytics.track(IdentityEvents.contacts_import_start)
  SentryTransactionHub.startTransaction(SentryTransaction.import_contacts)
  yield* put(updateImportContactsProgress(ImportContactsStatus.Importing))

  const all = yield* call(contacts.getAllContacts)
  AppAnalytics.track(IdentityEvents.contacts_import_complete, { contactImportCount: all.length })
  yield* put(updateImportContactsProgress(ImportContactsStatus.Processing, 0, all.length))

  const countryCode = yield* select(defaultCountryCodeSelector)
  const read = JSON.stringify([countryCode, all])
  const hasRecipients = Object.keys(yield* select(phoneRecipientCacheSelector)).length > 0
  if (read !== lastRead || !hasRecipients) {
    const recipients: RecipientCache = {}
    for (let next = 0; next < all.length; next += CONTACTS_A_TURN) {
      contactsToRecipients(all.slice(next, next + CONTACTS_A_TURN), countryCode, recipients)
      yield* delay(0)
    }
    Logger.debug(TAG, 'Updating recipients cache')
    yield* put(setPhoneRecipientCache(recipients))
    lastRead = read
  }
  yield* call(updateUserContact)
  AppAnalytics.track(IdentityEvents.contacts_processing_complete)
  SentryTransactionHub.finishTransaction(SentryTransaction.import_contacts)
  yield* spawn(saveContacts)
}

function* updateUserContact() {
  Logger.debug(TAG, 'Finding user contact details')
  const ownNumber = yield* select(e164NumberSelector)
  if (!ownNumber) return Logger.warn(TAG, 'User phone number not set, cannot find contact info')
  const own = (yield* select(phoneRecipientCacheSelector))[ownNumber]
  if (own?.contactId) yield* put(setUserContactDetails(own.contactId, own.thumbnailPath ?? null))
  else Logger.debug(TAG, 'User contact not found among recipients')
}

/** Uploads the contacts' numbers unless the service has this very list. A failure waits for the next time. */
export function* saveContacts() {
  const tag = `${TAG}/saveContacts`
  try {
    const conditions = {
      saveContactsGate: getFeatureGate(StatsigFeatureGates.SAVE_CONTACTS),
      phoneVerified: yield* select(phoneNumberVerifiedSelector),
      contactsEnabled: yield* call(hasGrantedContactsPermission),
    }
    if (!Object.values(conditions).every(Boolean)) {
      Logger.debug(tag, "Skipping because pre conditions aren't met", conditions)
      return
    }
    const numbers = Object.keys(yield* select(phoneRecipientCacheSelector)).sort()
    const ownNumber = yield* select(e164NumberSelector)
    const hash = calculateSha256Hash(`${ownNumber}:${numbers.join(',')}`)
    if (hash === (yield* select(lastSavedContactsHashSelector))) {
      Logger.debug(tag, 'Skipping because contacts have not changed since last post')
      return
    }
    yield* call(postContacts, ownNumber, numbers)
    yield* put(contactsSaved(hash))
  } catch (error) {
    // Only the message: the service's answer may quote numbers.
    Logger.warn(tag, 'Post contacts failed', ensureError(error).message)
  }
}
