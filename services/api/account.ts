import type { Address } from 'viem'
import type { Chain } from '../chains/chain'
import { Reply } from '../http'
import type { Service } from '../service'
import { authorized } from './auth'

/** Registration, location, phone numbers of wallets, news. */
export function accountService(chains: Chain[]): Service {
  const registered = new Map<string, object>()
  const phoneNumbers = new Map<string, string[]>()

  return {
    reset: () => {
      registered.clear()
      phoneNumbers.clear()
    },
    routes: {
      'GET /api/fetchUserLocationData': () => ({
        countryCodeAlpha2: 'US',
        region: 'CA',
        ipAddress: '127.0.0.1',
      }),

      // A new wallet gets money, so that whoever tries the app can pay at once.
      'POST /api/setRegistrationProperties': async (request) => {
        const address = await authorized(request)
        const isNew = !registered.has(address)
        registered.set(address, request.json())
        if (isNew) {
          await Promise.all(chains.map((chain) => chain.fund(address as Address)))
        }
        return new Reply(200)
      },

      'GET /api/lookupAddress': async (request) => {
        const address = await authorized(request)
        return { data: { phoneNumbers: phoneNumbers.get(address) ?? [] } }
      },

      'GET /api/getCeloNewsFeed': ({ origin }) => ({
        articles: news.map(({ title, author, daysAgo }, index) => ({
          id: String(index + 1),
          link: `${origin}/about/news-${index + 1}`,
          author,
          title,
          createdAt: new Date(Date.now() - daysAgo * 24 * 3600_000).toISOString(),
          articleImage: `${origin}/icons/CELO.svg`,
        })),
      }),

      'GET /test/registrations': () => Object.fromEntries(registered),
      'POST /test/phoneNumbers': ({ json }) => {
        const { address, phoneNumber } = json<{ address: string; phoneNumber: string }>()
        const key = address.toLowerCase()
        phoneNumbers.set(key, [...(phoneNumbers.get(key) ?? []), phoneNumber])
        return new Reply(200)
      },
    },
  }
}

const news = [
  { title: 'Paying for gas with the money you send', author: 'Local News Desk', daysAgo: 1 },
  { title: 'What a second-long block feels like', author: 'Local News Desk', daysAgo: 6 },
  { title: 'A market town that takes cUSD', author: 'Ama Mensah', daysAgo: 20 },
]
