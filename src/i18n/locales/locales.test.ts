import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'

/** Every leaf of a table by its key path; an item of a list has a path of its own form, `guide[0].title`. */
const leavesOf = (node: unknown, path = ''): [string, unknown][] =>
  Array.isArray(node)
    ? node.flatMap((item, index) => leavesOf(item, `${path}[${index}]`))
    : typeof node === 'object' && node !== null
      ? Object.entries(node).flatMap(([key, item]) => leavesOf(item, path ? `${path}.${key}` : key))
      : [[path, node]]

const matches = (text: string, pattern: RegExp) =>
  [...text.matchAll(pattern)].map(([, found]) => found!.trim())
const placeholdersIn = (text: string) => matches(text, /{{([^{}]+)}}/g)
const referencesIn = (text: string) => matches(text, /\$t\(([^),]+)/g)

/**
 * The tags of a text, each after the tags around it: "<0></0> <1>(<0></0>)</1>" has "0 empty", "1"
 * and "1 0 empty". An empty pair holds the place of a component, so it is another thing than a
 * pair around words.
 */
function tagsIn(text: string) {
  const open: string[] = []
  const tags: string[] = []
  for (const { 0: tag, 1: slash, 2: name, index } of text.matchAll(/<(\/?)([^<>]*)>/g)) {
    if (!/^\d$/.test(name!)) throw new Error(`${tag} is no tag`)
    if (slash) {
      if (open.pop() !== name) throw new Error(`${tag} closes nothing`)
    } else {
      const empty = text.startsWith(`</${name}>`, index + tag.length)
      tags.push([...open, empty ? `${name} empty` : name].join(' '))
      open.push(name!)
    }
  }
  if (open.length) throw new Error(`<${open.join('><')}> stays open`)
  return tags
}

const tables = new Map<string, Map<string, unknown>>(
  readdirSync(__dirname)
    .filter((file) => file.endsWith('.json'))
    .map((file) => [
      basename(file, '.json'),
      new Map(leavesOf(JSON.parse(readFileSync(join(__dirname, file), 'utf8')))),
    ])
)
const english = tables.get('en-US') as Map<string, string>
const translations = [...tables].filter(([locale]) => locale !== 'en-US')
const pluralGroups = [...english.keys()]
  .filter((key) => key.endsWith('_one'))
  .map((key) => key.slice(0, -'_one'.length))

/** The English texts that a key translates: all forms of its group for a plural form, else one, or none. */
function originalsOf(key: string, categories: string[]) {
  const group = pluralGroups.find((name) =>
    categories.some((category) => key === `${name}_${category}`)
  )
  const keys = group ? [`${group}_one`, `${group}_other`] : [key]
  return keys.flatMap((name) => english.get(name) ?? [])
}

describe.each([...tables])('%s', (locale, texts) => {
  it('holds nothing but well-formed texts', () => {
    const faults = [...texts].flatMap(([key, text]) => {
      if (typeof text !== 'string' || !text.trim()) return `${key}: no text`
      if (/{{|}}/.test(text.replace(/{{[^{}]+}}/g, ''))) return `${key}: a broken placeholder`
      const lost = referencesIn(text).filter((reference) => !english.has(reference))
      if (lost.length) return `${key}: refers to ${lost}, which has no text`
      try {
        tagsIn(text)
      } catch (error) {
        return `${key}: ${(error as Error).message}`
      }
      return []
    })
    expect(faults).toEqual([])
  })

  it('has a form for every count where it has any', () => {
    const plurals = new Intl.PluralRules(locale)
    const needed = new Set(Array.from({ length: 201 }, (_, count) => plurals.select(count)))
    const faults = pluralGroups.flatMap((group) => {
      const missing = [...needed].filter((category) => !texts.has(`${group}_${category}`))
      return missing.length && missing.length < needed.size ? `${group}: no form ${missing}` : []
    })
    expect(faults).toEqual([])
  })
})

it.each(translations)('%s asks for nothing that the English texts lack', (locale, texts) => {
  const categories = new Intl.PluralRules(locale).resolvedOptions().pluralCategories
  const faults = [...(texts as Map<string, string>)].flatMap(([key, text]) => {
    const originals = originalsOf(key, categories)
    if (!originals.length) return `${key}: no such key`
    return [placeholdersIn, referencesIn, tagsIn].flatMap((partsIn) => {
      const known = originals.flatMap(partsIn)
      const extra = partsIn(text).filter((part) => !known.includes(part))
      return extra.length ? `${key}: ${extra} is not in the English text` : []
    })
  })
  expect(faults).toEqual([])
})
