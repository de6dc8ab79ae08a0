const matches = (text: string, pattern: RegExp) =>
  [...text.matchAll(pattern)].map(([, found]) => found!.replace(/\s/g, ''))

const placeholdersIn = (text: string) => matches(text, /{{([^{}]+)}}/g)
export const referencesIn = (text: string) => matches(text, /\$t\(([^),]+)/g)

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

/** What a text asks for besides its words: values, other texts and elements. Fails for a text that is broken. */
export function partsIn(text: string): string[] {
  if (/{{|}}/.test(text.replace(/{{[^{}]+}}/g, ''))) throw new Error('a broken placeholder')
  return [...placeholdersIn(text), ...referencesIn(text), ...tagsIn(text)]
}
