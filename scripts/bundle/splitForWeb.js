// Cuts the browser's bundle into files. Expo would put whatever two lazy parts share into one file and
// load that at the start, so that every new screen would slow the start down.
const { createHash } = require('node:crypto')
const path = require('node:path')
const { groupModules } = require('./groupModules')
const { weighStart } = require('./weighStart')

/** Runs when the app is built, and is no part of it. */
const WELCOME_PAGE = 'src/root/welcomePage.tsx'
/** What loads by import(), and yet before a new or a returning user sees anything of the app. */
const NEEDED_AT_ONCE =
  /\/(Welcome|TabNavigator|TabHome|TabWallet)\.tsx$|@(statsig)\/js-client\/src\/index/
const LANGUAGE = /^src\/i18n\/locales\/(.+)\.json$/
/** A browser reads several files at once. */
const START_FILES = 4

const artifact = (type, filename, source, metadata = {}) => ({
  type,
  filename,
  originFilename: filename,
  source,
  metadata,
})

/** Tells its loader that the file has come, and not the page of a host that lacks it. */
const GREETING = 'document.currentScript.hasRun=true;'

function script(name, code, isAsync, ending = 'js') {
  const source = GREETING + code
  const hash = createHash('sha256').update(source).digest('hex').slice(0, 12)
  return artifact('js', `_expo/static/js/web/${name}-${hash}.${ending}`, source, {
    isAsync,
    requires: [],
  })
}

function split(bundle, graph, { createModuleId, projectRoot }) {
  const [prelude, ...definitions] = bundle.split(/^(?=__d\(|__r\()/m)
  const runs = definitions.filter((code) => code.startsWith('__r('))
  // A definition ends with the module's number and those of its imports.
  const idIn = (code) => Number(/\},(\d+),(\[[\w,]*\]|\{"0":.*\})\);\s*$/.exec(code)?.[1])
  const codeById = new Map(definitions.map((code) => [idIn(code), code]))
  const nameOf = (file) => path.relative(projectRoot, file).replaceAll(path.sep, '/')
  const modules = new Map()
  for (const [file, { dependencies }] of graph.dependencies) {
    const id = createModuleId(file)
    const code = codeById.get(id)
    if (!code) throw new Error(`The bundle has no code for ${file}`)
    const imported = (asyncType) =>
      [...dependencies.values()]
        .filter(
          ({ absolutePath, data }) => absolutePath && (data.data.asyncType ?? null) === asyncType
        )
        .map(({ absolutePath }) => nameOf(absolutePath))
        .filter((name) => name !== WELCOME_PAGE)
    modules.set(nameOf(file), {
      id,
      code,
      size: code.length,
      imports: imported(null),
      lazyImports: imported('async'),
    })
  }
  const entries = [...modules.keys()].filter((name) =>
    runs.some((code) => code.startsWith(`__r(${modules.get(name).id})`))
  )
  const firstScreens = [...modules.keys()].filter((name) => NEEDED_AT_ONCE.test(name))
  const { start, parts } = groupModules(modules, entries, firstScreens)
  const codeOf = (names) => names.map((name) => modules.get(name).code).join('')

  const needs = {}
  const later = parts.map(({ modules: names, users }, index) => {
    for (const user of users) {
      const { id } = modules.get(user)
      needs[id] = [...(needs[id] ?? []), index]
    }
    const name = users.size === 1 ? path.parse([...users][0]).name : 'shared'
    return script(name, codeOf(names), true)
  })

  // In the bundle's own order, in which a package's files stand together and compress best.
  const startNames = [...start.keys()].sort((a, b) => modules.get(a).id - modules.get(b).id)
  const share = codeOf(startNames).length / START_FILES
  const pieces = []
  let filled = 0
  for (const name of startNames) {
    const index = Math.floor(filled / share)
    pieces[index] = (pieces[index] ?? '') + modules.get(name).code
    filled += modules.get(name).size
  }
  // The names by which public/index.html asks for these ahead of the app.
  const ids = {}
  for (const [name, { id }] of modules) {
    const found = NEEDED_AT_ONCE.exec(name) ?? LANGUAGE.exec(name)
    if (found) ids[found[1] ?? found[2]] = id
  }
  const table = JSON.stringify({ files: later.map(({ filename }) => `/${filename}`), needs, ids })
  const first = [
    `${prelude}globalThis.laterParts=${table};`,
    ...pieces.filter(Boolean),
    // What starts the app has a file by itself: a browser reads that file again, whole, for the stack
    // trace of the first error, and there always is one that the toolkit causes and catches.
    runs.join(''),
  ].map((source, index) => script('index', source, false, `${index}.js`))

  const scripts = [...first, ...later]
  if (!modules.has(WELCOME_PAGE)) return scripts
  const atOnce = later.filter((_, index) =>
    firstScreens.some((name) => parts[index].users.has(name))
  )
  const files = [...first, ...atOnce].map(({ filename }) => `/${filename}`)
  return [
    ...scripts,
    // For scripts/finishPage.ts, which removes them.
    artifact('json', 'build/whole.js', bundle),
    artifact(
      'json',
      'build/start.json',
      JSON.stringify({ files, ...weighStart(first, start, modules) })
    ),
  ]
}

/** Wraps Expo's serializer. The phones and the development server get what it gives. */
const splitForWeb = (serialize) => async (entry, preModules, graph, options) => {
  const isWebExport =
    graph.transformOptions.platform === 'web' && options.serializerOptions?.exporting
  if (!isWebExport) return serialize(entry, preModules, graph, options)
  const serializerOptions = { ...options.serializerOptions, splitChunks: false }
  const whole = await serialize(entry, preModules, graph, { ...options, serializerOptions })
  const artifacts = whole.artifacts.flatMap((each) =>
    each.type === 'js' ? split(each.source, graph, options) : each
  )
  return { ...whole, artifacts }
}

module.exports = { splitForWeb }
