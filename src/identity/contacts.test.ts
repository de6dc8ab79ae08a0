import { runSaga, stdChannel } from 'redux-saga'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { errorSelector } from 'src/alert/selectors'
import { importAllowedContacts } from 'src/identity/addressBook'
import { doImportContactsWrapper, IMPORT_CONTACTS_TIMEOUT } from 'src/identity/contacts'
import { importContactsProgressSelector } from 'src/identity/selectors'
import { contacts } from 'src/platform/contacts'
import { ImportContactsStatus, RecipientType } from 'src/recipients/types'
import { resetStore, store } from 'testing/store'

afterEach(() => jest.useRealTimers())

test('an import that takes too long fails, and what it reads later counts for nothing', async () => {
  jest.useFakeTimers()
  resetStore({ web3: { account: `0x${'11'.repeat(20)}` } })
  const ana = { recordID: '1', displayName: 'Ana', phoneNumbers: [{ number: '+14155550101' }] }
  jest.spyOn(contacts, 'permission').mockResolvedValue('granted')
  jest
    .spyOn(contacts, 'getAllContacts')
    .mockImplementation(
      () => new Promise((resolve) => setTimeout(resolve, IMPORT_CONTACTS_TIMEOUT + 1, [ana]))
    )

  runSaga({ ...store, channel: stdChannel() }, doImportContactsWrapper)
  await jest.advanceTimersByTimeAsync(IMPORT_CONTACTS_TIMEOUT + 1)
  const state = store.getState()
  expect(importContactsProgressSelector(state).status).toBe(ImportContactsStatus.Failed)
  expect(errorSelector(state)).toBe(ErrorMessages.IMPORT_CONTACTS_FAILED)
  expect(state.recipients.phoneRecipientCache).toEqual({})
})

test('an address book changes the payees only when it has changed itself', async () => {
  resetStore({ web3: { account: `0x${'11'.repeat(20)}` } })
  jest.spyOn(contacts, 'permission').mockResolvedValue('granted')
  const read = async (number: string) => {
    const ana = { recordID: '1', displayName: 'Ana', phoneNumbers: [{ number }] }
    jest.spyOn(contacts, 'getAllContacts').mockResolvedValue([ana])
    await runSaga({ ...store, channel: stdChannel() }, doImportContactsWrapper).toPromise()
    return store.getState().recipients.phoneRecipientCache
  }
  const payees = await read('+14155550101')
  expect(Object.keys(payees)).toEqual(['+14155550101'])
  expect(await read('+14155550101')).toBe(payees)
  expect(Object.keys(await read('+14155550102'))).toEqual(['+14155550102'])
})

test.each(['granted', 'denied'] as const)(
  'contacts that were deleted, or may no longer be read, are no payees: %s',
  async (permission) => {
    const ana = { name: 'Ana', recipientType: RecipientType.PhoneNumber }
    resetStore({
      web3: { account: `0x${'11'.repeat(20)}` },
      recipients: { phoneRecipientCache: { '+14155550101': ana } },
    })
    jest.spyOn(contacts, 'permission').mockResolvedValue(permission)
    jest.spyOn(contacts, 'getAllContacts').mockResolvedValue([])
    await importAllowedContacts()
    if (permission === 'granted')
      await runSaga({ ...store, channel: stdChannel() }, doImportContactsWrapper).toPromise()
    expect(store.getState().recipients.phoneRecipientCache).toEqual({})
  }
)
