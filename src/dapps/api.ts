import { request } from 'src/api/request'
import { ifValid, listOf, longText, name, shortText, textUpTo, webAddress } from 'src/api/schemas'
import type { DappDirectory } from 'src/dapps/types'
import * as v from 'valibot'

/** The list is long and nobody waits for it, but no other fetch starts while this one hangs. */
const TIMEOUT_MS = 120_000

const ids = v.fallback(v.array(shortText), [])

const application = v.object({
  id: shortText,
  name,
  description: v.fallback(longText, ''),
  logoUrl: v.fallback(webAddress, ''),
  url: textUpTo(8192),
  categories: ids,
})

const category = v.object({
  id: shortText,
  name: shortText,
  fontColor: ifValid(shortText),
  backgroundColor: ifValid(shortText),
})

const directory = v.object({
  // All or nothing: a dapp that is left out is no favourite any more.
  applications: v.array(application),
  categories: v.fallback(listOf(category, 'dapp category'), []),
  mostPopularDapps: ids,
})

export async function fetchDirectory(
  url: string,
  language: string,
  address: string
): Promise<DappDirectory> {
  const { applications, categories, mostPopularDapps } = await request(url, {
    query: { language, address, version: 2 },
    headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
    timeout: TIMEOUT_MS,
    reply: directory,
    failure: ({ status }) => `Could not fetch dapps: ${status}`,
  })
  return {
    dapps: applications.map(({ logoUrl, url, ...dapp }) => ({
      ...dapp,
      iconUrl: logoUrl,
      dappUrl: url.replace('{{address}}', address),
    })),
    categories,
    mostPopularDappIds: mostPopularDapps,
  }
}
