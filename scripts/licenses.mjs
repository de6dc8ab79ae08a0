// Writes the licence notices of all that the app is made of: node scripts/licenses.mjs
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import path from 'node:path'

const target = 'src/account/settings/licenseNotices.json'

const read = (file) => readFileSync(file, 'utf8')
const { packages } = JSON.parse(read('package-lock.json'))

/** Packages under the same terms share one notice, which names each with its copyright lines. */
const notices = new Map()
const installed = Object.entries(packages).filter(([folder, { dev }]) => folder && !dev)
for (const [folder, { license }] of installed) {
  if (!existsSync(folder)) continue
  const name = folder.split('node_modules/').at(-1)
  const file = readdirSync(folder).find((entry) => /^(licen[cs]e|copying)(\.|-|$)/i.test(entry))
  const text = file ? read(path.join(folder, file)) : ''
  const lines = text.split('\n').map((line) => line.trim())
  const isCopyright = (line) => /^(copyright|\(c\)|©)/i.test(line) && line.length < 200
  const terms = lines
    .filter((line) => !isCopyright(line))
    .join('\n')
    .replace(/([^\n])\n(?=[^\n])/g, '$1 ')
    .replace(/\s*\n\s*/g, '\n\n')
    .replace(/ +/g, ' ')
    .trim()
  const key = terms || `License: ${license ?? 'see the package'}`
  const owners = [...new Set(lines.filter(isCopyright))]
  if (!notices.has(key)) notices.set(key, new Set())
  notices.get(key).add([name, ...owners].join('\n'))
}

const list = [...notices]
  .map(([terms, owners]) => ({ packages: [...owners].sort(), terms }))
  .sort((a, b) => b.packages.length - a.packages.length || a.terms.localeCompare(b.terms))
writeFileSync(target, `${JSON.stringify(list, null, 1)}\n`)
console.info(`${installed.length} packages, ${list.length} different terms: ${target}`)
