const fs = require('node:fs')
const path = require('node:path')

// Phones get no parts of the app later, so every imported table would be a part of their bytecode. They
// get the large ones as files beside it instead, and read the one they need (platform/bundledJson.ts).
// English stays in: it has to be there when nothing can be read.

const root = path.join(__dirname, '..')
const tables = [
  'src/account/settings/licenseNotices.json',
  ...fs
    .readdirSync(path.join(root, 'src/i18n/locales'))
    .filter((file) => file.endsWith('.json') && file !== 'en-US.json')
    .map((file) => `src/i18n/locales/${file}`),
]
const copies = path.join(root, 'node_modules/.cache/tables')

/** Metro takes whatever ends in .json for code, so the assets are copies of another name. */
const TABLE_ASSET_EXTENSION = 'texts'

/** Leaves a file alone that is right already: another bundler may be reading it. */
function write(file, text) {
  if (!fs.existsSync(file) || fs.readFileSync(file, 'utf8') !== text) fs.writeFileSync(file, text)
}

/** Writes the copies. Gives, by the name under which a table is imported, the file that stands for it. */
function writeTableAssets() {
  fs.mkdirSync(copies, { recursive: true })
  const standIns = new Map()
  for (const file of tables) {
    const { name } = path.parse(file)
    const asset = `${name}.${TABLE_ASSET_EXTENSION}`
    const table = JSON.parse(fs.readFileSync(path.join(root, file), 'utf8'))
    write(path.join(copies, asset), JSON.stringify(table))
    // A development server can answer import() only with code.
    const standIn = path.join(copies, `${name}.js`)
    write(standIn, `module.exports = require('./${asset}')\n`)
    standIns.set(file, standIn)
  }
  return standIns
}

module.exports = { TABLE_ASSET_EXTENSION, writeTableAssets }
