import levenshtein from 'fast-levenshtein'
import type { DappWithCategoryNames } from 'src/dapps/types'

type Searchable = Pick<DappWithCategoryNames, 'name' | 'description' | 'categoryNames'>

enum MatchWeight {
  High = 2.5,
  Medium = 1.25,
  Low = 0.625,
}

const SIMILAR_FROM = 0.7

/** The runs of letters in a text. */
export const getTokens = (text: string, keepCase = false): string[] =>
  (keepCase ? text : text.toLowerCase()).match(/\p{L}+/gu) ?? []

// As a collator compares letters. Asking one for each pair of them would be too slow for a phone.
const withoutCaseAndAccents = (token: string) =>
  token
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .normalize('NFC')

/** From 0 to 1, which is for tokens that differ in case and accents at most. */
export function getSimilarity(a: string, b: string): number {
  const distance = levenshtein.get(withoutCaseAndAccents(a), withoutCaseAndAccents(b))
  return 1 - distance / Math.max(a.length, b.length, 1)
}

/** What one word of the search text adds for one field of a dapp. */
function scoreField(word: string, field: string[], contained: MatchWeight, similar: MatchWeight) {
  if (field.some((token) => token.includes(word))) return contained
  return similar * field.filter((token) => getSimilarity(word, token) >= SIMILAR_FROM).length
}

export function scoreDapp(dapp: Searchable, searchText: string): number {
  const { High, Medium, Low } = MatchWeight
  const name = getTokens(dapp.name, true)
  const description = getTokens(dapp.description)
  const categories = dapp.categoryNames.map((category) => category.toLowerCase())

  let score = 0
  for (const word of getTokens(searchText, true)) {
    score += scoreField(word, name, High, Medium)
  }
  for (const word of getTokens(searchText)) {
    score += scoreField(word, description, Medium, Low) + scoreField(word, categories, Medium, Low)
  }
  return score
}

/** The dapps that match, the best first; equal ones keep their order. */
export function searchDappList<Found extends Searchable>(dapps: Found[], searchText: string) {
  return dapps
    .map((dapp) => ({ dapp, score: scoreDapp(dapp, searchText) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .map(({ dapp }) => dapp)
}
