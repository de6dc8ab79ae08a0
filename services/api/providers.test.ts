/*
 * Tests the sale pages and the location service against services that are really started, over
 * HTTP. All tests share one instance, which is started once and stopped at the end.
 */
import { control } from 'testing/control'
import { type Services, startServices } from '../start'

const networkId = 'celo-alfajores'

let services: Services
beforeAll(async () => {
  // Port 0 lets the system pick a free port, so the address has to be read from `services.urls`.
  services = await startServices({ port: 0, blockTime: 20 })
})
afterAll(() => services.stop())

const read = async (url: string) => (await fetch(url)).text()

test('a sale is paid for only once all of its tokens have arrived', async () => {
  const search = {
    walletAddress: `0x${'12'.repeat(20)}`,
    fiatCurrency: 'USD',
    digitalAsset: 'CUSD',
    digitalAssetAmount: 20,
    txType: 'sell',
    networkId,
  }
  const answer = await fetch(`${services.urls.base}/api/fetchProviders`, {
    method: 'POST',
    body: JSON.stringify(search),
  })
  const providers: { name: string; url: string }[] = await answer.json()
  const { url } = providers.find(({ name }) => name === 'Bankshop')!
  // The page shows the deposit address in lower case, which is all that this pattern matches.
  const [address] = (await read(url)).match(/0x[0-9a-f]{40}/)!

  // 19 of the 20 tokens must not be enough.
  await control(services, '/fund', { address, networkId, symbol: 'cUSD', amount: '19' })
  expect(await read(url)).toContain('send 20 CUSD')
  await control(services, '/fund', { address, networkId, symbol: 'cUSD', amount: '1' })
  // The two payments add up to 20. At 1 USD each, less Bankshop's 1 percent (0.20), 19.8 USD
  // remain.
  expect(await read(url)).toContain('19.8 USD are on their way')
})

test('the location service reports the country that was set', async () => {
  await expect(control(services, '/location', { country: 'Kenya' })).rejects.toThrow('400')
  await control(services, '/location', { country: 'ke' })
  const location = await read(`${services.urls.base}/api/fetchUserLocationData`)
  expect(JSON.parse(location)).toMatchObject({ countryCodeAlpha2: 'KE' })
})
