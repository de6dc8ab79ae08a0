import { validateMnemonic as isValidIn } from '@scure/bip39'
import { wordlist as czech } from '@scure/bip39/wordlists/czech'
import { wordlist as english } from '@scure/bip39/wordlists/english'
import { wordlist as french } from '@scure/bip39/wordlists/french'
import { wordlist as italian } from '@scure/bip39/wordlists/italian'
import { wordlist as japanese } from '@scure/bip39/wordlists/japanese'
import { wordlist as korean } from '@scure/bip39/wordlists/korean'
import { wordlist as portuguese } from '@scure/bip39/wordlists/portuguese'
import { wordlist as simplifiedChinese } from '@scure/bip39/wordlists/simplified-chinese'
import { wordlist as spanish } from '@scure/bip39/wordlists/spanish'
import { wordlist as traditionalChinese } from '@scure/bip39/wordlists/traditional-chinese'
import { normalizeMnemonic } from 'src/web3/keyDerivation'

// Only for import(): the word lists are a good part of what a browser would have to fetch at the start.

/** This wallet makes English phrases only; those of other wallets may be in any language. */
const wordLists = [
  english,
  spanish,
  portuguese,
  french,
  italian,
  czech,
  japanese,
  korean,
  simplifiedChinese,
  traditionalChinese,
]

export function validateMnemonic(phrase: string): boolean {
  const normalized = normalizeMnemonic(phrase)
  return wordLists.some((list) => isValidIn(normalized, list))
}

const withoutAccents = (word: string) => word.replace(/[\u0300-\u036f]/g, '')

/**
 * Gives the word of a list that was meant. People leave accents out, which tell no two words of a list apart, and
 * metal plates have room for four letters of each, which do.
 */
function finderIn(list: string[]) {
  const plainList = list.map(withoutAccents)
  return (word: string) => {
    const plain = withoutAccents(word)
    const place = plainList.indexOf(plain)
    if (place >= 0 || plain.length < 4) return list[place]
    const [longer, another] = list.filter((_, index) => plainList[index]!.startsWith(plain))
    return another ? undefined : longer
  }
}

/** The list that knows most of the words; English when none knows more. */
function wordListOf(words: readonly string[]) {
  const known = wordLists.map((list) => words.filter(finderIn(list)).length)
  return wordLists[known.indexOf(Math.max(...known))]!
}

/** The words of a phrase as their list has them. */
export function spellAsListed(phrase: string): string {
  const words = normalizeMnemonic(phrase).split(' ')
  const find = finderIn(wordListOf(words))
  return words.map((word) => find(word) ?? word).join(' ')
}

/** The words that aren't in the word list of the phrase's language. */
export function invalidMnemonicWords(phrase: string): string[] {
  const words = normalizeMnemonic(phrase).split(' ')
  const list = wordListOf(words)
  return words.filter((word) => !list.includes(word))
}

/** More than this many slips make a phrase somebody else's. */
const MOST_SLIPS = 4

/**
 * Valid phrases that the given one may be a slip of the pen away from, the likeliest first. Replacing
 * a word costs what it takes to misspell it, and one slip more when it is a word of the list itself.
 */
export function* suggestMnemonicCorrections(phrase: string): Generator<string> {
  const words = normalizeMnemonic(phrase).split(' ')
  const list = wordListOf(words)
  const options = words.map((word) => {
    const isKnown = list.includes(word)
    const byCost: string[][] = Array.from({ length: MOST_SLIPS + 1 }, () => [])
    for (const other of list) {
      const cost = other === word ? 0 : slipsBetween(word, other) + (isKnown ? 1 : 0)
      byCost[cost]?.push(other)
    }
    return byCost
  })

  /** The fewest slips that the words from a position on can have. */
  const fewest = Array.from({ length: words.length + 1 }, () => 0)
  for (let position = words.length - 1; position >= 0; position--) {
    const least = options[position]!.findIndex((others) => others.length > 0)
    fewest[position] = fewest[position + 1]! + (least < 0 ? Number.POSITIVE_INFINITY : least)
  }

  function* withSlips(position: number, slips: number): Generator<string[]> {
    if (position === words.length) {
      if (slips === 0) yield []
      return
    }
    for (let cost = 0; cost <= slips - fewest[position + 1]!; cost++) {
      for (const word of options[position]![cost]!) {
        for (const rest of withSlips(position + 1, slips - cost)) {
          yield [word, ...rest]
        }
      }
    }
  }

  for (let slips = 0; slips <= MOST_SLIPS; slips++) {
    for (const candidate of withSlips(0, slips)) {
      const suggestion = candidate.join(' ')
      if (isValidIn(suggestion, list)) yield suggestion
    }
  }
}

/** Letters added, left out, replaced or swapped with their neighbour. */
function slipsBetween(typed: string, meant: string): number {
  // The first four letters tell all words of a list apart, so many people write down no more.
  if (typed.length >= 4 && meant.startsWith(typed.slice(0, 4))) {
    return meant.startsWith(typed) ? 0 : 1
  }
  let beforeLast: number[] = []
  let last = Array.from({ length: meant.length + 1 }, (_, index) => index)
  for (let i = 1; i <= typed.length; i++) {
    const row = [i]
    for (let j = 1; j <= meant.length; j++) {
      const isSame = typed[i - 1] === meant[j - 1]
      row[j] = Math.min(last[j]! + 1, row[j - 1]! + 1, last[j - 1]! + (isSame ? 0 : 1))
      if (i > 1 && j > 1 && typed[i - 1] === meant[j - 2] && typed[i - 2] === meant[j - 1]) {
        row[j] = Math.min(row[j]!, beforeLast[j - 2]! + 1)
      }
    }
    beforeLast = last
    last = row
  }
  return last[meant.length]!
}
