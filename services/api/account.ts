/*
 * Proves a wallet's address by its signed header, records it, and lets each service give its
 * welcome gifts before registration is answered. The records come from `keep`, while the map of
 * gifts under way is made anew with the service. On start, the recorded wallets are gone through,
 * and those not yet welcomed get a higher nonce and then their gifts. The test routes change the
 * country and the phone numbers that the API routes report.
 */
import { type Address, numberToHex } from 'viem'
import type { Call } from '../chains/keptNode'
import { html } from '../html'
import { Refusal, Reply } from '../http'
import { KNOWN_WALLETS } from '../keeper'
import type { Service, World } from '../service'
import { authorized } from './auth'

/** Registration, location, phone numbers of wallets. */
export function accountService({ chains, keep, services }: World) {
  const registered = keep('registrations', new Map<string, object>())
  const phoneNumbers = keep('phoneNumbers', new Map<string, string[]>())
  const wallets = keep(KNOWN_WALLETS, new Set<Address>())
  const welcomed = keep('welcomed', new Set<string>())
  const location = keep('location', { country: 'US' })
  const underWay = new Map<string, Promise<unknown>>()

  /** A wallet counts as welcomed only once it has everything, so a failure or a kill leaves none empty. */
  const welcomeOnce = async (address: Address) => {
    // Calls that overlap for one address share the promise in `underWay`, so its gifts are given
    // once.
    if (!welcomed.has(address) && !underWay.has(address)) {
      const gifts = Promise.all(services().map(({ welcome }) => welcome?.(address)))
      // If one gift fails, everybody waiting gets the error and the entry goes, so the next call
      // tries all gifts again.
      underWay.set(
        address,
        gifts.then(() => welcomed.add(address)).finally(() => underWay.delete(address))
      )
    }
    // For a wallet already welcomed there is no entry, and this returns at once.
    await underWay.get(address)
  }

  /** Of a wallet from an earlier world. It uses no nonce again that it has seen mined, so its count goes on. */
  const welcomeBack = async (address: Address) => {
    if (welcomed.has(address)) return
    // A start at second 1,700,000,000 sets 0x6553f100, and a later start sets more.
    const nonce = numberToHex(Math.floor(Date.now() / 1000)) // nobody pays more than once a second
    const change: Call = ['anvil_setNonce', [address, nonce]]
    // The nonce is set before the gifts. If a chain fails here, the wallet stays unwelcomed.
    await Promise.all(Object.values(chains).map((chain) => chain.write([change])))
    await welcomeOnce(address)
  }

  const routes: Service['routes'] = {
    'GET /api/fetchUserLocationData': () => ({
      countryCodeAlpha2: location.country,
      region: location.country === 'US' ? 'CA' : null,
      ipAddress: '127.0.0.1',
    }),
    'POST /test/location': ({ json }) => {
      // "us" becomes "US"; a missing country becomes an empty text, which the pattern refuses.
      const country = json<{ country?: string }>().country?.toUpperCase() ?? ''
      if (!/^[A-Z]{2}$/.test(country)) throw new Refusal(400, 'A country has two letters')
      location.country = country
      return { message: `Wallets are in ${country} from their next start.` }
    },

    'POST /api/setRegistrationProperties': async (request) => {
      const address = (await authorized(request)) as Address
      // The address is in lower case, as `authorized` gives it. Registering again replaces the
      // properties but brings no second gifts.
      registered.set(address, request.json())
      wallets.add(address)
      await welcomeOnce(address)
      return new Reply(200)
    },

    'GET /api/lookupAddress': async (request) => {
      const address = await authorized(request)
      return { data: { phoneNumbers: phoneNumbers.get(address) ?? [] } }
    },

    'GET /test/registrations': () => Object.fromEntries(registered),
    'POST /test/phoneNumbers': ({ json }) => {
      const { address, phoneNumber } = json<{ address: string; phoneNumber: string }>()
      // `lookupAddress` searches by the lower-case address, so the key must be in lower case too.
      const key = address.toLowerCase()
      phoneNumbers.set(key, [...(phoneNumbers.get(key) ?? []), phoneNumber])
      return new Reply(200)
    },
  }

  return {
    routes,
    start: () => Promise.all([...wallets].map(welcomeBack)),
    section: {
      title: 'Where the phone is',
      body: () =>
        html`<p>The country decides which providers offer to buy and sell, and what kind of account they ask for.</p>
          <form action="/test/location"><label>Country code <input name="country" value="${location.country}" size="4" pattern="[A-Za-z]{2}" required></label><button>Move there</button></form>`,
    },
    registered,
    phoneNumbers,
    /** For a form of the outside world: the field `address`, which holds the newest wallet. */
    addressField: () =>
      html`<label>Wallet <input name="address" value="${[...wallets].at(-1)}" size="44" placeholder="0x…" required></label>`,
  }
}
