/*
 * Installs the packages and a browser, builds the app and then runs the benches, handing on the
 * names that the command line gives.
 */
import { spawnSync } from 'node:child_process'
import { ensureChromium } from './chromium.mjs'
import { installPackages } from './install.mjs'

function run(command, args, stdout) {
  const { status } = spawnSync(command, args, {
    stdio: ['ignore', stdout, 'inherit'],
    shell: process.platform === 'win32',
  })
  // A command that a signal ended has the status null, which leaves as 1.
  if (status !== 0) process.exit(status ?? 1)
}

await installPackages()
ensureChromium()
console.info('Building the app…')
run('npm', ['run', '--silent', 'bundle:web'], 'ignore')
run('node', ['--import', 'tsx', 'scripts/bench/all.ts', ...process.argv.slice(2)], 'inherit')
