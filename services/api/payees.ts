/*
 * Finds the wallets behind a phone number or a name. Fixed entries are combined with the numbers
 * that wallets have linked, which are read from the account service's map at each request, so a
 * new link counts at once. The lookups by number need an authorized request, while `resolveId`
 * does not.
 */
import { html } from '../html'
import type { Service, World } from '../service'
import { accountService } from './account'
import { authorized } from './auth'

/**
 * 36 equal digits and an end of four make the 40 digits of an address. All are in lower case, as
 * the comparison in `checkAddressVerified` needs.
 */
const wallet = (digit: string, end: string) => `0x${digit.repeat(36)}${end}`

/** People who are there from the start: with one wallet, with two, and with two that end alike. */
export const seededNumbers = {
  '+14155550101': [wallet('a', '1001')],
  '+14155550102': [wallet('b', '2001'), wallet('b', '2002')],
  '+14155550103': [wallet('c', '3003'), wallet('d', '3003')],
}

export const seededNames: Record<string, string> = { 'maria.nom': wallet('e', '4004') }

/** Finds wallets by phone number and by name. */
export function payeesService({ use }: World): Service {
  const { phoneNumbers } = use(accountService)

  // Seeded wallets come first, then each wallet that has linked the number; several may share one.
  const walletsOf = (number: string) => [
    ...(Object.entries(seededNumbers).find(([seeded]) => seeded === number)?.[1] ?? []),
    ...[...phoneNumbers].filter(([, numbers]) => numbers.includes(number)).map(([owner]) => owner),
  ]

  return {
    routes: {
      'GET /api/lookupPhoneNumber': async (request) => {
        await authorized(request)
        return { data: { addresses: walletsOf(request.query.get('phoneNumber') ?? '') } }
      },

      'GET /api/checkAddressVerified': async (request) => {
        await authorized(request)
        const address = request.query.get('address')?.toLowerCase() ?? ''
        const isSeeded = Object.values(seededNumbers).flat().includes(address)
        // A wallet that has unlinked its last number keeps an empty list, so the length is what
        // counts.
        return { data: { addressVerified: isSeeded || !!phoneNumbers.get(address)?.length } }
      },

      'GET /api/resolveId': ({ query }) => {
        const id = query.get('id')?.toLowerCase() ?? ''
        // The ending may be left out: "maria" and "maria.nom" both find the same entry.
        const names = Object.entries(seededNames).filter(([name]) =>
          [id, `${id}.nom`].includes(name)
        )
        return {
          resolutions: [
            ...names.map(([name, address]) => ({ kind: 'nom', address, name })),
            ...walletsOf(id).map((address) => ({ kind: 'address', address })),
          ],
        }
      },
    },

    section: {
      title: 'People to pay',
      // A name has a single address and a number has a list; wrapping and flattening makes both a
      // list.
      body: () => html`
        <p>Type a number or a name into the search of Send. A number with two wallets asks which you mean.</p>
        <ul>${Object.entries({ ...seededNumbers, ...seededNames }).map(
          ([id, wallets]) =>
            html`<li>${id}: ${[wallets].flat().map((address) => html`<code>${address}</code> `)}</li>`
        )}</ul>`,
    },
  }
}
