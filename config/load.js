const fs = require('node:fs')
const path = require('node:path')

/**
 * The build's settings: config/<CONFIG>.env ("local" when CONFIG is not set), each value of which an
 * environment variable of the same name replaces.
 */
function loadSettings(name = process.env.CONFIG || 'local') {
  const file = path.join(__dirname, `${name}.env`)
  const settings = {}
  for (const line of fs.readFileSync(file, 'utf8').split('\n')) {
    const match = /^\s*([A-Z0-9_]+)\s*=(.*)$/.exec(line)
    if (match) {
      // The app's bundle holds all settings for everybody to read.
      if (match[1].endsWith('_PASSWORD')) {
        throw new Error(`${match[1]} has to stand in the environment alone, not in ${file} too.`)
      }
      settings[match[1]] = process.env[match[1]] ?? match[2].trim()
    }
  }
  return settings
}

module.exports = { loadSettings }
