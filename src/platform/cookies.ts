import CookieManager from '@preeternal/react-native-cookie-manager'

/** The cookies that go with a request to this address: each name with its value. */
export async function cookiesFor(url: string): Promise<Record<string, string>> {
  const cookies = Object.values(await CookieManager.get(url))
  return Object.fromEntries(cookies.map(({ name, value }) => [name, value]))
}
