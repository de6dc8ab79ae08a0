import { localSettings } from 'scripts/localSettings'
import { HttpServer } from 'services/http'

let reply: unknown
const server = new HttpServer({ 'GET /data/tokensInfo/:tokenId/priceHistory': () => reply })

async function fetchHistory() {
  const { fetchTokenPriceHistory } = require('src/priceHistory/api') as typeof import('./api')
  return fetchTokenPriceHistory('celo-alfajores:native', 1, 9)
}

beforeAll(async () => {
  globalThis.zentavoSettings = localSettings(`http://localhost:${await server.listen(0)}`)
})
afterAll(() => server.close())

test('a history keeps what is a price, the oldest first', async () => {
  const prices = ['0.5', null, 'soon', '-1', 0.4, '1e999999']
  const future = [4e12, 9e15].map((priceFetchedAt) => ({ priceUsd: '1', priceFetchedAt }))
  reply = [
    null,
    ...future,
    ...prices.map((priceUsd, index) => ({ priceUsd, priceFetchedAt: 9 - index })),
  ]
  expect(await fetchHistory()).toEqual([
    { priceUsd: '0.4', priceFetchedAt: 5 },
    { priceUsd: '0.5', priceFetchedAt: 9 },
  ])
})

test('what is no list is no history', async () => {
  reply = { message: 'Try again later' }
  await expect(fetchHistory()).rejects.toMatchObject({ kind: 'badReply' })
})
