import { spawnSync } from 'node:child_process'
import { accessSync, constants } from 'node:fs'
import path from 'node:path'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

function isExecutable(file) {
  try {
    accessSync(file, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** The browser for the tests: the one that CHROMIUM_PATH names, else the first on the PATH. */
export function chromiumPath() {
  return [
    process.env.CHROMIUM_PATH,
    ...(process.env.PATH ?? '')
      .split(path.delimiter)
      .flatMap((folder) => names.map((name) => path.join(folder, name))),
  ].find((file) => file && isExecutable(file))
}

/** Installs Debian's Chromium when there is none and this may install packages; else says what to do. */
export function ensureChromium() {
  if (chromiumPath()) return
  if (process.getuid?.() === 0 && isExecutable('/usr/bin/apt-get')) {
    console.info('Installing Chromium…')
    for (const args of [['update'], ['install', '-y', 'chromium']]) {
      spawnSync('apt-get', ['-qq', ...args], {
        stdio: ['ignore', 'ignore', 'inherit'],
        env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
      })
    }
  }
  if (!chromiumPath()) {
    console.error('The browser tests need Chromium: install it, or set CHROMIUM_PATH to it.')
    process.exit(1)
  }
}
