import { createHash } from 'node:crypto'
import { readFileSync, writeFileSync } from 'node:fs'
import linkPaths from '../../config/linkPaths.json'
import { filesIn } from '../filesIn'

const digest = (content: string | Buffer) =>
  createHash('sha256').update(content).digest('hex').slice(0, 12)

/** Phones alone use the larger copies of pictures. */
const isUsed = (name: string) => /^\/(_expo|assets)\//.test(name) && !/@\dx\.\w+$/.test(name)

/**
 * Tells an exported page which release it belongs to, and the service worker which files that has.
 * @param startFiles Those that a start runs.
 */
export function nameRelease(folder: string, startFiles: string[]): void {
  const files = filesIn(folder)
    .filter(isUsed)
    .map((name) => ({ name, content: readFileSync(folder + name) }))
  const list = JSON.stringify(
    Object.fromEntries(files.map(({ name, content }) => [name, digest(content)]))
  )
  const size = files.reduce((sum, { content }) => sum + content.length, 0)
  const edit = (name: string, change: (text: string) => string) =>
    writeFileSync(`${folder}/${name}`, change(readFileSync(`${folder}/${name}`, 'utf8')))

  let release = ''
  edit('index.html', (page) => {
    release = `release-${digest(page + list)}`
    return page.replace(/data-release="[^"]*"/, `data-release="${release}"`)
  })
  edit('serviceWorker.js', (worker) =>
    worker
      .replace(/(?<=^const RELEASE = ).*/m, `'${release}'`)
      .replace(/(?<=^const FILES = ).*/m, () => list)
      .replace(/(?<=^const SIZE = ).*/m, String(size))
      .replace(/(?<=^const START_FILES = ).*/m, JSON.stringify(startFiles))
      .replace(/(?<=^const LINK_PATHS = ).*/m, JSON.stringify(Object.values(linkPaths)))
  )
}
