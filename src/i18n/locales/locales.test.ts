/*
 * Checks the JSON text tables of all languages against each other, with English as the measure.
 * The tables are read and flattened to key paths while the module loads, because describe.each
 * needs them to lay out its tests. Most checks collect their faults in a list and compare it with
 * the expected one, so a failure names every key concerned. Known exceptions stand in lists that
 * must match exactly: a mended text has to leave its list.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { locales } from 'src/i18n/locales'
import { partsIn, referencesIn } from 'src/i18n/textParts'

type Texts = Map<string, string>

/** Every leaf of a table by its key path; an item of a list has a path of its own form, `guide[0].title`. */
const leavesOf = (node: unknown, path = ''): [string, unknown][] =>
  Array.isArray(node)
    ? node.flatMap((item, index) => leavesOf(item, `${path}[${index}]`))
    : typeof node === 'object' && node !== null
      ? Object.entries(node).flatMap(([key, item]) => leavesOf(item, path ? `${path}.${key}` : key))
      : [[path, node]]

/**
 * The table { a: { b: ["x"] } } becomes the one entry "a.b[0]" with the value "x". Empty objects
 * and lists leave no entry.
 */
const tables = new Map<string, Map<string, unknown>>(
  Object.keys(locales).map((locale) => [
    locale,
    new Map(leavesOf(JSON.parse(readFileSync(join(__dirname, `${locale}.json`), 'utf8')))),
  ])
)
/**
 * The casts here take every leaf for a string; the check for well-formed texts is what proves it.
 */
const english = tables.get('en-US') as Texts
const translations = [...tables].filter(([locale]) => locale !== 'en-US') as [string, Texts][]
/**
 * A group is known by its English "_one" key: "days_one" gives the group "days".
 */
const pluralGroups = [...english.keys()]
  .filter((key) => key.endsWith('_one'))
  .map((key) => key.slice(0, -'_one'.length))

/** The English texts that a key translates: all forms of its group for a plural form, else one, or none. */
function originalsOf(key: string, categories: string[]) {
  // In Polish, "days_few" belongs to the group "days" and is measured against "days_one" and
  // "days_other", as English has no "few".
  const group = pluralGroups.find((name) =>
    categories.some((category) => key === `${name}_${category}`)
  )
  const keys = group ? [`${group}_one`, `${group}_other`] : [key]
  // A key without an English text yields an empty list, which a test below reports as an unknown
  // key.
  return keys.flatMap((name) => english.get(name) ?? [])
}

/** The counts up to 200, by the plural form that a language has for them. */
function countsByForm(locale: string) {
  // For English this gives "one" with [1] and "other" with 0 and 2 to 200. A form used only for
  // larger numbers, such as the French "many" for a million, doesn't appear.
  const plurals = new Intl.PluralRules(locale)
  const counts = new Map<string, number[]>()
  for (let count = 0; count <= 200; count++) {
    const form = plurals.select(count)
    counts.set(form, [...(counts.get(form) ?? []), count])
  }
  return counts
}

it('no text leads back to itself, whichever language its parts come from', () => {
  // Texts of all languages are pooled, because a text missing from one table may be taken from
  // another, and a circle could close across the two.
  const texts = [...tables.values()].flatMap((table) => [...(table as Texts)])
  /** The texts that a reference may stand for, which has a form for each count and context. */
  const behind = (reference: string) =>
    texts.filter(([key]) => key === reference || key.startsWith(`${reference}_`))
  // Walks the references depth first, with the keys passed so far in road. If a refers to b and b
  // to a, the second step finds a on the road and fails, which also ends the recursion.
  const follow = (text: string, road: string[]) => {
    for (const reference of referencesIn(text)) {
      expect(road).not.toContain(reference)
      for (const [, next] of behind(reference)) follow(next, [...road, reference])
    }
  }
  // The road starts with the key both without its last suffix and in full, so "days_other" may not
  // refer to "days" either.
  for (const [key, text] of texts) follow(text, [key.replace(/_[^_.]+$/, ''), key])
})

describe.each([...tables])('%s.json', (locale, texts) => {
  it('holds nothing but well-formed texts', () => {
    // A text reports its first fault only; an empty list from flatMap adds nothing.
    const faults = [...texts].flatMap(([key, text]) => {
      if (typeof text !== 'string' || !text.trim()) return `${key}: no text`
      // A reference must be an exact key of the English table, even if the translation has a text
      // for it.
      const lost = referencesIn(text).filter((reference) => !english.has(reference))
      if (lost.length) return `${key}: refers to ${lost}, which has no text`
      try {
        // Called only for the error that it throws on a text it can't take apart.
        partsIn(text)
      } catch (error) {
        return `${key}: ${(error as Error).message}`
      }
      return []
    })
    expect(faults).toEqual([])
  })

  it('has a form for every count', () => {
    // Polish needs "one", "few" and "many" for these counts, Vietnamese only "other".
    const needed = [...countsByForm(locale).keys()]
    const keys = pluralGroups.flatMap((group) => needed.map((form) => `${group}_${form}`))
    expect(keys.filter((key) => !texts.has(key))).toEqual([])
  })
})

/** Keys for which some languages show the English text. */
const rewardClaims = [
  'transactionFeed.claimRewardTitle',
  'transactionFeed.claimRewardSubtitle',
  'transactionFeed.claimRewardSubtitle_noTxAppName',
  'transactionDetails.claimRewardTitle',
  'transactionDetails.claimRewardSubtitle',
  'transactionDetails.claimRewardSubtitle_noTxAppName',
  'transactionDetails.claimRewardDetails',
]

it('every key of the English table is in the others', () => {
  const filesWithout = (key: string) =>
    translations.flatMap(([locale, texts]) => (texts.has(key) ? [] : `${locale}.json`)).join(', ')
  // Plural keys are left out, since a language without a "one" form rightly lacks them; the check
  // of forms covers them.
  const isPlural = (key: string) => pluralGroups.includes(key.replace(/_(one|other)$/, ''))
  const lacking = [...english.keys()]
    .filter((key) => !isPlural(key) && filesWithout(key))
    .map((key) => `${key} is not in ${filesWithout(key)}`)
  // The order counts too: the keys must stand as in the English table, and the files in the order
  // of the languages.
  expect(lacking).toEqual(
    rewardClaims.map((key) => `${key} is not in es-419.json, pt-BR.json, de.json`)
  )
})

/** What a translation's sentence does without. */
const leftOut: Record<string, string[]> = {
  'es-419': [
    'inviteModal.body: appName',
    'inviteRewardsBanner.body: appName',
    'points.activityCards.depositEarn.title: appName',
  ],
  'pt-BR': [
    'inviteRewardsBanner.body: appName',
    'welcome.header: appName',
    'welcome.titleGuided: appName',
  ],
  'fr-FR': [
    'brimvaleDescription: token',
    'brimvalingDescription: appName',
    'keylessBackupIntro.restore.reminder: 0',
  ],
  'it-IT': ['keylessBackupIntro.restore.reminder: 0'],
}

/** Texts that write the app's name out, and so would keep it in a build of another name. */
const namingTheApp: Record<string, string[]> = {
  'es-419': ['dollarsNotYetEnabledNote', 'otherFundingOptions'],
  'pt-BR': ['otherFundingOptions'],
  de: ['inviteWithRewardsCUSD'],
}

/**
 * Placeholders and references go first, as they are the same in every language. "Pay {{amount}} to
 * Ana" leaves "pay" and "ana"; words under three letters are too short to tell languages apart.
 */
const wordsIn = (text: string): string[] =>
  text
    .replace(/{{.*?}}|\$t\(.*?\)/g, '')
    .toLowerCase()
    .match(/\p{L}{3,}/gu) ?? []

/** The share of texts that have most of their words from the English one. Names and "OK" always do. */
function englishShareOf(texts: Texts) {
  // More than half must match: 3 shared words of 4 count as copied, 2 of 4 don't. A text without
  // words is never copied, but still counts in the total.
  const copied = [...texts].filter(([key, text]) => {
    const words = wordsIn(text)
    const original = wordsIn(english.get(key) ?? '')
    return words.filter((word) => original.includes(word)).length > words.length / 2
  })
  return copied.length / texts.size
}
/**
 * Real translations must stay below this share, and the made-up bad ones in the last test must
 * exceed it.
 */
const MOST_ENGLISH = 0.08

describe.each(translations)('the translation %s.json', (locale, texts) => {
  // All forms that the language has, including those that no count up to 200 needs.
  const categories = new Intl.PluralRules(locale).resolvedOptions().pluralCategories

  it('asks for nothing that the English texts lack', () => {
    const faults = [...texts].flatMap(([key, text]) => {
      const originals = originalsOf(key, categories)
      if (!originals.length) return `${key}: no such key`
      // The parts of all English forms together, so a plural form may use what only one of them
      // contains.
      const known = originals.flatMap(partsIn)
      const extra = partsIn(text).filter((part) => !known.includes(part))
      return extra.length ? `${key}: ${extra} is not in the English text` : []
    })
    expect(faults).toEqual([])
  })

  it('drops no value, reference or tag', () => {
    const dropped = [...texts].flatMap(([key, text]) => {
      // A key that English has is compared with its own text; an extra form such as "days_few"
      // with the last original, "days_other". An unknown key is compared with nothing, since the
      // test above reports it.
      const original = english.get(key) ?? originalsOf(key, categories).at(-1) ?? ''
      const lost = partsIn(original).filter((part) => !partsIn(text).includes(part))
      return lost.length ? `${key}: ${lost}` : []
    })
    // Sorted on this side only, so the lists of exceptions must be kept in sorted order.
    expect(dropped.sort()).toEqual(leftOut[locale] ?? [])
  })

  it('prints the count where "one" also covers 21', () => {
    // In Russian "one" stands for 1, 21, 31 and so on, so a text with a written-out "1" would be
    // wrong for 21. Languages where it doesn't cover 21 have nothing to check.
    if (!countsByForm(locale).get('one')?.includes(21)) return
    // Groups whose English text shows no number are exempt.
    const counted = pluralGroups.filter((group) =>
      english.get(`${group}_other`)!.includes('{{count}}')
    )
    expect(counted.filter((group) => !texts.get(`${group}_one`)!.includes('{{count}}'))).toEqual([])
  })

  it('takes the name of the app from the build', () => {
    const naming = [...texts].filter(([, text]) => text.includes('Zentavo')).map(([key]) => key)
    expect(naming.sort()).toEqual(namingTheApp[locale] ?? [])
  })

  it('is not English', () => {
    expect(englishShareOf(texts)).toBeLessThan(MOST_ENGLISH)
  })
})

it("the offer of an NFT's reward names no date: the label above it tells the time left", () => {
  // Two sheets in 13 languages make 26 offers. A missing text becomes the string "undefined",
  // which has no digits and so fails as well.
  const offers = ['rewardBottomSheet', 'rewardReminderBottomSheet'].flatMap((sheet) =>
    [...tables.values()].map((texts) => String(texts.get(`nftCelebration.${sheet}.description`)))
  )
  // The dollars are the only number.
  expect(offers.filter((text) => text.match(/\d+/g)?.join() !== '5')).toEqual([])
})

it('no French line begins with a sign that has a blank before it', () => {
  // Matches ordinary spaces only. A no-break space, which keeps the sign on the line of its word,
  // passes.
  const breaking = [...(tables.get('fr-FR') as Texts)].filter(([, text]) =>
    / [!?:;»]|« /.test(text)
  )
  expect(breaking).toEqual([])
})

// Tests the measure itself with made-up tables that must be recognized as English: untouched, with
// a few words swapped, and with German up to the 1800th text and English after it.
it.each<[string, (text: string, key: string, index: number) => string]>([
  ['a copy', (text) => text],
  ['a copy with a few words replaced', (text) => text.replace(/\b(the|your|to)\b/gi, 'die')],
  [
    'a table whose end was never translated',
    (text, key, index) => (index < 1800 ? String(tables.get('de')!.get(key)) : text),
  ],
])('%s is found to be English', (_, translate) => {
  const texts = new Map([...english].map(([key, text], at) => [key, translate(text, key, at)]))
  expect(englishShareOf(texts)).toBeGreaterThan(MOST_ENGLISH)
})
