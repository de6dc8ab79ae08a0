/*
 * Runs the phones' keychain as on Android, with a map in memory for each of the two libraries it
 * stores through.
 */
import { Platform } from 'react-native'

const mockItems = new Map<string, string>()
const mockBoundItems = new Map<string, string>()

jest.mock('react-native-keychain', () => ({
  getGenericPassword: async ({ service }: { service: string }) =>
    mockItems.has(service) && { password: mockItems.get(service) },
  resetGenericPassword: async ({ service }: { service: string }) => mockItems.delete(service),
}))
jest.mock('expo-secure-store', () => ({
  getItemAsync: async (name: string) => mockBoundItems.get(name) ?? null,
  setItemAsync: async (name: string, value: string) => mockBoundItems.set(name, value),
}))

test('a PIN behind biometry takes the place of the one that an earlier version has kept', async () => {
  // Must come before the require, as the module reads the platform once, while it loads.
  jest.replaceProperty(Platform, 'OS', 'android')
  // The phones' file: without its ending the browser's would come.
  const { keychain } = require('./keychain.ts') as typeof import('./keychain')
  mockItems.set('PIN', '112233')
  expect(await keychain.read('PIN')).toBe('112233')
  await keychain.write('PIN', '445566', { boundToBiometry: true })
  // Reading tries the plain store first, so 112233 would come back had the write not cleared it
  // there.
  expect(await keychain.read('PIN')).toBe('445566')
})
