/*
 * Runs the phones' contacts module over three mocked contacts, with a personal name, only a
 * company, or neither, and compares who is left under each system.
 */
import { Platform } from 'react-native'

/**
 * Jest lifts the mock above the imports, and lets its factory use outer variables whose names
 * begin with "mock".
 */
const mockPhones = [{ number: '+14155550101' }]
jest.mock('expo-contacts', () => ({
  ContactField: {},
  Contact: {
    getAllDetails: async () => [
      { id: '1', givenName: 'Ana', familyName: 'Lee', phones: mockPhones },
      { id: '2', company: 'Corner Shop', phones: mockPhones },
      { id: '3', phones: mockPhones },
    ],
  },
}))

test.each([
  ['ios', ['Ana Lee', 'Corner Shop']],
  ['android', ['Ana Lee', 'Corner Shop', 'nameless']],
] as const)('a contact without a name is left out on iPhones alone: %s', async (os, names) => {
  jest.replaceProperty(Platform, 'OS', os)
  // The phones' file: without its ending the browser's would come.
  const { contacts } = require('./contacts.ts') as typeof import('./contacts')
  const all = await contacts.getAllContacts()
  expect(all.map(({ displayName }) => displayName ?? 'nameless')).toEqual(names)
})
