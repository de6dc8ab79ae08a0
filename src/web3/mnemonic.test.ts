/*
 * Tests the life of a recovery phrase: making one, counting and checking its words, deriving its
 * private key, mixing it for the quiz and repairing a mistyped one. Fixed keys pin the derivation,
 * so a failure there means that phrases already written down would lead to other accounts. Most
 * other tests damage a copy of one valid English phrase and look at what the checks make of it.
 */
import { bytesToHex } from '@noble/hashes/utils'
import { getShuffledWordSet } from 'src/backup/quiz'
import { generateKeysFromMnemonic } from 'src/web3/keyDerivation'
import { generateMnemonic } from 'src/web3/keys'
import {
  countMnemonicWords,
  formatBackupPhraseOnEdit,
  isValidBackupPhrase,
} from 'src/web3/mnemonic'
import {
  invalidMnemonicWords,
  suggestMnemonicCorrections,
  validateMnemonic,
} from 'src/web3/phraseChecks'
import { mnemonicToAccount } from 'viem/accounts'
import 'testing/store'

const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
const longPhrase = `${'abandon '.repeat(23)}art`

// The keys are those that `anvil --mnemonic … --derivation-path …` gives.
test.each([
  [
    '12 words',
    "m/44'/60'/0'",
    phrase,
    '33fa40f84e854b941c2b0436dd4a256e1df1cb41b9c1c0ccc8446408c19b8bf9',
  ],
  [
    '24 words',
    "m/44'/52752'/0'",
    longPhrase,
    '2a4abc710715b466b6fbf173821c44406b40e2b91321c2eb2a43039d65c0d000',
  ],
  [
    '24 other words, typed carelessly',
    "m/44'/52752'/0'",
    `  Letter advice cage absurd amount doctor acoustic avoid letter advice cage absurd
     amount doctor acoustic avoid letter advice cage absurd amount doctor acoustic BLESS`,
    'e7c3a36614b9bf3190f64a6750d482c8e61377b0871780e3275855d3bfd9dbb1',
  ],
])('%s give the key at %s', async (_, _path, words, privateKey) => {
  // The path stands in the title only. `generateKeysFromMnemonic` gets nothing but the words and
  // must arrive at the key of that path by itself, in hex without "0x".
  expect(await generateKeysFromMnemonic(words)).toEqual({ privateKey })
})

// About 3% of random 12-word phrases repeat a word (66 pairs, each equal once in 2048), so some
// six of these 200 would fail without the retry in `generateMnemonic`.
test('a new phrase is valid, has 12 different words and is never the same', () => {
  const phrases = Array.from({ length: 200 }, generateMnemonic)
  for (const made of phrases) {
    expect(validateMnemonic(made)).toBe(true)
    expect(new Set(made.split(' ')).size).toBe(12)
  }
  expect(new Set(phrases).size).toBe(200)
})

// Only the count matters here, so twelve times "a" is enough. List numbers, keycaps, ticks, commas
// and dashes must not count as words, and Chinese text without spaces counts one word per
// character.
test.each([
  ['', 1, false],
  ['one', 1, false],
  ['  two   words ', 2, false],
  [Array(11).fill('a').join(' '), 11, false],
  [`\n${Array(12).fill('a').join('\t \n')} `, 12, true],
  [Array(13).fill('a').join(' '), 13, false],
  [Array(24).fill('a').join('  '), 24, true],
  [Array.from({ length: 24 }, (_, index) => `${index + 1}. a`).join(' '), 24, true],
  [Array.from({ length: 12 }, (_, index) => `${index + 1}) a`).join('\n'), 12, true],
  [Array.from({ length: 12 }, (_, index) => `${index + 1}.º a`).join('\n'), 12, true],
  [Array(12).fill('1\ufe0f\u20e3a ✔\ufe0f').join('\n'), 12, true],
  [Array(12).fill('a').join(','), 12, true],
  [Array(12).fill('a').join(' - '), 12, true],
  ['がぞう　'.repeat(12), 12, true],
  ['的一是在不了有和人这中大', 12, true],
])('%j has %d words, which is enough: %s', (text, words, isValid) => {
  expect(countMnemonicWords(text)).toBe(words)
  expect(isValidBackupPhrase(text)).toBe(isValid)
})

test('the quiz mixes the words, but leaves each in its group of six', () => {
  const words = 'a b c d e f g h i j k l'
  // Each group of six has 720 orders, so repeats among 50 are rare; the limit of 40 leaves room
  // for chance.
  const orders = Array.from({ length: 50 }, () => getShuffledWordSet(words))
  expect(new Set(orders.map(String)).size).toBeGreaterThan(40)
  for (const order of orders) {
    const groups = [order.slice(0, 6).sort(), order.slice(6).sort()]
    expect(groups.flat().join(' ')).toBe(words)
  }
})

test('typing keeps its ends and letter case', () => {
  expect(formatBackupPhraseOnEdit('  Legal \n winner ')).toBe(' Legal winner ')
})

test('phrases of other languages are known, and words of none are named', async () => {
  const spanish = `${'ábaco '.repeat(11)}abierto`
  expect(validateMnemonic(spanish)).toBe(true)
  const { privateKey } = mnemonicToAccount(spanish).getHdKey() // written with its accents apart
  expect((await generateKeysFromMnemonic(spanish)).privateKey).toBe(bytesToHex(privateKey!))
  // "winner" is a listed word too, so only the checksum can give this phrase away.
  expect(validateMnemonic(phrase.replace('yellow', 'winner'))).toBe(false)
  expect(invalidMnemonicWords(phrase.replace('year', 'yeer').replace('wave', 'wavy'))).toEqual([
    'yeer',
    'wavy',
  ])
  expect(invalidMnemonicWords(phrase)).toEqual([])
})

// As `suggestMnemonicCorrections` counts them, the rows have one slip, two, two ("save" is itself
// a listed word, which costs one more) and none.
test.each([
  ['a letter left out', phrase.replace('yellow', 'yelow')],
  ['two misspelt words', phrase.replace('winner', 'winer').replace('sausage', 'sausgae')],
  ['a word taken for another', phrase.replace('wave', 'save')],
  ['only the first four letters', phrase.replace(/\b(\w{4})\w*/g, '$1')],
])('%s: the right phrase is among the first suggestions', (_, typed) => {
  const suggestions = []
  for (const suggestion of suggestMnemonicCorrections(typed)) {
    suggestions.push(suggestion)
    if (suggestions.length === 5) break
  }
  expect(suggestions).toContain(phrase)
  expect(suggestions.every(validateMnemonic)).toBe(true)
})
