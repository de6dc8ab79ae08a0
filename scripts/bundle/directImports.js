// A Babel plugin. Metro bundles all that a package's index names, used or not, so this turns
// `import { isAddress } from 'viem'` into an import of the one file that has it.
const { createHash } = require('node:crypto')
const { existsSync, readFileSync } = require('node:fs')
const path = require('node:path')

/** Their files do nothing by being loaded, so leaving one out changes nothing. */
const packages = [
  'viem',
  'ox',
  'abitype',
  'date-fns',
  'libphonenumber-js',
  '@sentry/core',
  '@sentry/browser',
  '@sentry/react',
]
const conditions = ['import', 'production', 'default']

/** The file that an import means, if it is relative or of one of those packages. */
function resolve(name, from) {
  if (name.startsWith('.')) return path.join(path.dirname(from), name)
  const owner = packages.find((each) => name === each || name.startsWith(`${each}/`))
  if (!owner) return undefined
  let folder = from
  const manifest = () => path.join(folder, 'node_modules', owner, 'package.json')
  while (!existsSync(manifest()) && folder !== path.dirname(folder)) folder = path.dirname(folder)
  let target = require(manifest()).exports?.[`.${name.slice(owner.length)}`]
  while (target && typeof target !== 'string') {
    target = target[Object.keys(target).find((key) => conditions.includes(key))]
  }
  return target && path.join(path.dirname(manifest()), target)
}

function directImports({ types, parseSync }) {
  const tables = new Map()

  /** For each name that a file exports: the file that it comes from, and its name there. */
  function exportsOf(file) {
    if (tables.has(file)) return tables.get(file)
    const table = new Map()
    tables.set(file, table)
    const options = { babelrc: false, configFile: false, sourceType: 'module' }
    /** The files that are imported whole, by their names here. */
    const wholeFiles = new Map()
    for (const node of parseSync(readFileSync(file, 'utf8'), options).program.body) {
      const source = node.source && resolve(node.source.value, file)
      if (node.type === 'ImportDeclaration' && source) {
        const whole = node.specifiers.find(({ type }) => type === 'ImportNamespaceSpecifier')
        if (whole) wholeFiles.set(whole.local.name, { file: source })
      } else if (node.type === 'ExportAllDeclaration' && source) {
        for (const [name, origin] of exportsOf(source)) {
          if (name !== 'default' && !table.has(name)) table.set(name, origin)
        }
      } else if (node.type === 'ExportNamedDeclaration') {
        const declared = node.declaration && types.getOuterBindingIdentifiers(node.declaration)
        for (const name of Object.keys(declared ?? {})) table.set(name, { file, name })
        for (const { exported, local } of node.specifiers) {
          const origin = source
            ? { file: source, name: local?.name }
            : (wholeFiles.get(local?.name) ?? { file, name: exported.name })
          table.set(exported.name, origin)
        }
      }
    }
    return table
  }

  /** Follows a name through the indexes. An origin without a name is a whole file: `export * as`. */
  function originOf(file, name) {
    const origin = exportsOf(file).get(name)
    if (!origin?.name || origin.file === file) return origin
    return originOf(origin.file, origin.name) ?? origin
  }

  /** Replaces a statement by one for each name that it takes from one of the packages. */
  function split(statement, filename, nameOf, write) {
    const { source, specifiers, importKind, exportKind } = statement.node
    const index = source && !source.value.startsWith('.') && resolve(source.value, filename)
    if (!index || (importKind ?? exportKind) === 'type') return
    const origins = specifiers.map(nameOf).map((name) => name && originOf(index, name))
    if (!origins.length || !origins.every(Boolean)) return
    statement.replaceWithMultiple(
      origins.map(({ file, name }, position) => {
        const relative = path.relative(path.dirname(filename), file).replaceAll(path.sep, '/')
        const from = types.stringLiteral(`./${relative}`)
        return write(specifiers[position], name && types.identifier(name), from)
      })
    )
  }

  const importOf = ({ local }, name, from) =>
    types.importDeclaration(
      [name ? types.importSpecifier(local, name) : types.importNamespaceSpecifier(local)],
      from
    )
  const exportOf = ({ exported }, name, from) =>
    types.exportNamedDeclaration(
      null,
      [name ? types.exportSpecifier(name, exported) : types.exportNamespaceSpecifier(exported)],
      from
    )

  return {
    name: 'direct-imports',
    visitor: {
      ImportDeclaration: (statement, { filename }) =>
        split(statement, filename, ({ imported }) => imported?.name, importOf),
      ExportNamedDeclaration: (statement, { filename }) =>
        split(statement, filename, ({ local }) => local?.name, exportOf),
    },
  }
}

/** Changes with the plugin, and when the packages' files may have moved: Metro's cache notices neither. */
const cacheVersion = createHash('sha1')
  .update(readFileSync(__filename))
  .update(packages.map((name) => require(`../../node_modules/${name}/package.json`).version).join())
  .digest('hex')

module.exports = { directImports, cacheVersion }
