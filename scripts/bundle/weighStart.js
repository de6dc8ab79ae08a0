const { gzipSync } = require('node:zlib')

const kilobytes = (code) => Math.round(gzipSync(code).length / 1000)
const ownerOf = (name) => /(?:.*node_modules\/)?((?:@[^/]+\/|src\/)?[^/]+)/.exec(name)[1]

/**
 * The start's script in gzipped KB, and the same for each package and folder of the app in it, the
 * heaviest first, with the app's files through which it comes.
 */
function weighStart(files, importers, modules) {
  const owners = new Map()
  for (const name of importers.keys()) {
    const owner = owners.get(ownerOf(name)) ?? { first: name, code: '' }
    owner.code += modules.get(name).code
    owners.set(ownerOf(name), owner)
  }
  const wayTo = (name) => {
    const importer = importers.get(name)
    return importer ? [importer, ...wayTo(importer)] : []
  }
  const weights = [...owners].map(([name, { first, code }]) => ({
    name,
    size: kilobytes(code),
    through: wayTo(first).filter((file) => file.startsWith('src/')),
  }))
  return {
    size: files.reduce((sum, { source }) => sum + kilobytes(source), 0),
    weights: weights.sort((a, b) => b.size - a.size),
  }
}

module.exports = { weighStart }
