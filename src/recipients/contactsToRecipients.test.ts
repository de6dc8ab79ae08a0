import { contactsToRecipients } from 'src/recipients/contactsToRecipients'

test('of contacts with one number the first that has a name counts', () => {
  const phoneNumbers = [{ number: '(415) 555-0101' }]
  const contacts = [
    { recordID: '1', phoneNumbers },
    { recordID: '2', displayName: 'Ana', phoneNumbers },
    { recordID: '3', displayName: 'Office', phoneNumbers },
    { recordID: '4', phoneNumbers },
  ]
  expect(contactsToRecipients(contacts, '+1')).toMatchObject({
    '+14155550101': { name: 'Ana', contactId: '2' },
  })
})

test.each(['+1 415 555 0101 ext. 5', '(415) 555-0101 x5', '4155550101,,5#', '+14155550101;ext=5'])(
  '%s is behind a line that many share, and is nobody’s',
  (number) => {
    const ana = { recordID: '1', displayName: 'Ana', phoneNumbers: [{ number }] }
    expect(contactsToRecipients([ana], '+1')).toEqual({})
  }
)
