import { spawnSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import path from 'node:path'

/** Chromium without its windows: it opens a page in much less time. */
const SHELL = 'chromium-headless-shell'
const names = [SHELL, 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

function isExecutable(file) {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** The browser for the tests: the one that CHROMIUM_PATH names, else the best on the PATH. */
export function chromiumPath() {
  const folders = (process.env.PATH ?? '').split(path.delimiter)
  return [
    process.env.CHROMIUM_PATH,
    ...names.flatMap((name) => folders.map((folder) => path.join(folder, name))),
  ].find((file) => file && isExecutable(file))
}

/** Minutes that the package manager may be busy with something else. */
const PATIENCE = 15

/** Runs Debian's package manager. A fresh machine may still be updating itself, which holds one of its locks. */
function apt(...args) {
  for (let seconds = 0; ; seconds += 2) {
    const { stderr } = spawnSync('apt-get', ['-qq', ...args], {
      stdio: ['ignore', 'ignore', 'pipe'],
      encoding: 'utf8',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive', LC_ALL: 'C' },
    })
    const isLocked = stderr.includes('Could not get lock')
    if (!isLocked || seconds >= PATIENCE * 60) return process.stderr.write(stderr)
    if (!seconds) console.info("Waiting for the machine's other installations to end…")
    spawnSync('sleep', ['2'])
  }
}

/** Installs Debian's headless Chromium where this may install packages. Without any browser it says what to do. */
export function ensureChromium() {
  const found = chromiumPath()
  if (found && (found === process.env.CHROMIUM_PATH || path.basename(found) === SHELL)) return
  if (process.getuid?.() === 0 && isExecutable('/usr/bin/apt-get')) {
    console.info('Installing Chromium…')
    apt('update')
    apt('install', '-y', SHELL)
    if (!chromiumPath()) apt('install', '-y', 'chromium') // older releases have no shell
  }
  if (!chromiumPath()) {
    console.error('The browser tests need Chromium: install it, or set CHROMIUM_PATH to it.')
    process.exit(1)
  }
}
