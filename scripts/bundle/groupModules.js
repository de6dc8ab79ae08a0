// In characters of code.
/** Up to so much is loaded twice rather than by one more request. */
const WORTH_A_REQUEST = 20_000
/** Smaller groups that many use share a file. */
const WORTH_A_FILE = 10_000

/**
 * @typedef {{ size: number, imports: string[], lazyImports: string[] }} Module
 * @typedef {{ modules: string[], users: Set<string> }} Part
 */

/** A module with all that it imports, each with the one that asked for it first. */
function reach(modules, entries, without = new Map()) {
  const found = new Map(entries.filter((name) => !without.has(name)).map((name) => [name, null]))
  for (const importer of found.keys()) {
    for (const name of modules.get(importer).imports) {
      if (!found.has(name) && !without.has(name)) found.set(name, importer)
    }
  }
  return found
}

/**
 * Parts the modules into the start and what loads later. A later module stands with those that the same
 * `import()`s need, so that no screen makes the start, or another screen, heavier.
 *
 * @param {Map<string, Module>} modules
 * @param {string[]} entries What runs at the start.
 * @param {string[]} firstScreens They load nothing for the sake of others.
 * @returns {{ start: Map<string, string | null>, parts: Part[] }}
 */
function groupModules(modules, entries, firstScreens) {
  const start = reach(modules, entries)
  const lazyImportsOf = (names) => [...names].flatMap((name) => modules.get(name).lazyImports)
  const targets = new Set(lazyImportsOf(start.keys()))
  const usersOf = new Map()
  for (const target of targets) {
    const needed = [...reach(modules, [target], start).keys()]
    for (const name of needed) usersOf.set(name, [...(usersOf.get(name) ?? []), target])
    for (const next of lazyImportsOf(needed)) targets.add(next)
  }

  const add = (groups, key, names, users) => {
    const group = groups.get(key) ?? { modules: [], users: new Set() }
    group.modules.push(...names)
    for (const user of users) group.users.add(user)
    groups.set(key, group)
  }
  const byUsers = new Map()
  for (const [name, users] of usersOf) add(byUsers, users.join(), [name], users)

  const parts = new Map()
  for (const [key, { modules: names, users }] of byUsers) {
    const size = names.reduce((sum, name) => sum + modules.get(name).size, 0)
    if (size * (users.size - 1) < WORTH_A_REQUEST) {
      for (const user of users) add(parts, user, names, [user])
    } else if (size < WORTH_A_FILE) {
      // Packages apart from the app's own code: a screen that only draws needs few of them.
      const kinds = new Set(names.map((name) => name.includes('node_modules')))
      const first = firstScreens.filter((screen) => users.has(screen))
      add(parts, `small ${kinds.has(false)} ${first}`, names, users)
    } else {
      add(parts, key, names, users)
    }
  }
  return { start, parts: [...parts.values()] }
}

module.exports = { groupModules }
