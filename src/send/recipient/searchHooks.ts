import { useDeferredValue, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { defaultCountryCodeSelector } from 'src/account/selectors'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { ResolutionKind, type ResolveIdResponse, resolveId } from 'src/recipients/api'
import { getRecipientFromAddress } from 'src/recipients/recipient'
import { filterRecipientFactory, sortRecipients } from 'src/recipients/search'
import { phoneRecipientCacheSelector, recipientInfoSelector } from 'src/recipients/selectors'
import { type Recipient, RecipientType } from 'src/recipients/types'
import { readTypedAddress } from 'src/send/recipient/readTypedAddress'
import { recentRecipientsSelector } from 'src/send/selectors'
import { useSelector } from 'src/store/hooks'
import { readTypedNumber } from 'src/utils/phoneNumbers'
import { withoutInvisible } from 'src/utils/text'
import { useAsync } from 'src/utils/useAsync'
import { pause } from 'src/utils/waiting'

const RESOLVE_AFTER_MS = 300

export function useSendRecipients() {
  const isVerified = useSelector(phoneNumberVerifiedSelector)
  const contacts = useSelector(phoneRecipientCacheSelector)
  const recentRecipients = useSelector(recentRecipientsSelector)
  const contactRecipients = isVerified ? sortRecipients(Object.values(contacts)) : []
  return { contactRecipients, recentRecipients }
}

/** The text itself, when it is a phone number or an address. */
export function useUniqueSearchRecipient(query: string): Recipient | undefined {
  const countryCode = useSelector(defaultCountryCodeSelector)
  const info = useSelector(recipientInfoSelector)
  const address = readTypedAddress(query)
  if (address) return getRecipientFromAddress(address, info)
  const number = readTypedNumber(query, countryCode)
  if (!number) return undefined
  const contact = info.phoneRecipientCache[number.e164Number]
  if (contact) return contact
  return {
    displayNumber: number.displayNumber,
    e164PhoneNumber: number.e164Number,
    recipientType: RecipientType.PhoneNumber,
  }
}

/** What the service has resolved a text to, with what the wallet itself knows about the addresses. */
export function useMapResolutionsToRecipients(
  query: string,
  resolutions: ResolveIdResponse['resolutions']
): Recipient[] {
  const { t } = useTranslation()
  const info = useSelector(recipientInfoSelector)
  return resolutions.map(({ kind, address, name }) =>
    kind === ResolutionKind.Nom
      ? {
          address,
          name: t('nomSpaceRecipient', { name: name ?? query }),
          recipientType: RecipientType.Nomspace,
        }
      : getRecipientFromAddress(address, info)
  )
}

/** Whom the service knows by the name as it is now: an answer for an earlier text never shows. */
export function useResolvedRecipients(name: string): Recipient[] {
  const id = withoutInvisible(name).trim()
  const { result, execute } = useAsync(
    async (signal) => {
      await pause(RESOLVE_AFTER_MS)
      return signal.aborted ? null : resolveId(id, signal)
    },
    [id]
  )
  useReconnection(result === null, execute)
  return useMapResolutionsToRecipients(id, result?.resolutions ?? [])
}

interface Sources {
  contactRecipients: Recipient[]
  recentRecipients: Recipient[]
  resolvedRecipients: Recipient[]
  uniqueSearchRecipient?: Recipient
}

/**
 * Each payee once: first what was typed or pasted, as itself, and last whoever has registered such a name, for that may
 * be anybody.
 */
export function mergeRecipients({
  contactRecipients,
  recentRecipients,
  resolvedRecipients,
  uniqueSearchRecipient,
}: Sources): Recipient[] {
  const seen = new Set<string>()
  return [
    ...(uniqueSearchRecipient ? [uniqueSearchRecipient] : []),
    ...recentRecipients,
    ...contactRecipients,
    ...resolvedRecipients,
  ].filter(({ e164PhoneNumber, address }) => {
    const marks = [e164PhoneNumber, address].filter((mark): mark is string => !!mark)
    if (marks.some((mark) => seen.has(mark))) return false
    for (const mark of marks) seen.add(mark)
    return true
  })
}

/**
 * The text that is searched for, and whom it finds.
 * @param onSearch hears of each change of the text.
 */
export function useMergedSearchRecipients(onSearch: (searchQuery: string) => void) {
  const { contactRecipients, recentRecipients } = useSendRecipients()
  const [searchQuery, changeSearchQuery] = useState('')
  const setSearchQuery = (text: string) => {
    onSearch(text)
    changeSearchQuery(text)
  }
  // A long list of contacts is searched when there is time; the field shows each letter at once.
  const query = useDeferredValue(searchQuery)
  const searchRecents = useFilter(recentRecipients, false)
  const searchContacts = useFilter(contactRecipients, true)
  const uniqueSearchRecipient = useUniqueSearchRecipient(searchQuery)
  // A number or an address is no name: the payer means that one, and may have to prove which wallet it is.
  const resolvedRecipients = useResolvedRecipients(uniqueSearchRecipient ? '' : searchQuery)
  const mergedRecipients = mergeRecipients({
    contactRecipients: searchContacts(query),
    recentRecipients: searchRecents(query),
    resolvedRecipients,
    uniqueSearchRecipient,
  })
  return { mergedRecipients, searchQuery, setSearchQuery }
}

/** A hook of its own, so that the list is prepared when it changes and not for every letter. */
function useFilter(recipients: Recipient[], sortWhenEmpty: boolean) {
  'use memo'
  return filterRecipientFactory(recipients, sortWhenEmpty)
}
