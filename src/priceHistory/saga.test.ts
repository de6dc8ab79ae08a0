import { localSettings } from 'scripts/localSettings'
import { HttpServer } from 'services/http'

let reply: unknown
const server = new HttpServer({ 'GET /data/tokensInfo/:tokenId/priceHistory': () => reply })

async function fetchHistory() {
  const { fetchTokenPriceHistory } = require('src/priceHistory/saga') as typeof import('./saga')
  return fetchTokenPriceHistory('celo-alfajores:native', 1, 9)
}

beforeAll(async () => {
  globalThis.zentavoSettings = localSettings(`http://localhost:${await server.listen(0)}`)
})
afterAll(() => server.close())

test('a history keeps what is a price, the oldest first', async () => {
  const prices = ['0.5', null, 'soon', '-1', 0.4]
  reply = [null, ...prices.map((priceUsd, index) => ({ priceUsd, priceFetchedAt: 9 - index }))]
  expect(await fetchHistory()).toEqual([
    { priceUsd: 0.4, priceFetchedAt: 5 },
    { priceUsd: '0.5', priceFetchedAt: 9 },
  ])
})

test('what is no list is no history', async () => {
  reply = { message: 'Try again later' }
  await expect(fetchHistory()).rejects.toThrow('No price history')
})
