import { spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { readFileSync } from 'node:fs'

const packagesOf = (file) => JSON.parse(readFileSync(file, 'utf8')).packages

/** npm keeps a list of what it has installed beside the packages. */
function isInstalled() {
  try {
    const installed = packagesOf('node_modules/.package-lock.json')
    return Object.entries(packagesOf('package-lock.json')).every(
      ([path, { version, optional }]) =>
        path === '' || optional || installed[path]?.version === version
    )
  } catch {
    return false
  }
}

/** Puts our changes (patches/) into packages that lack them. Fails where earlier ones are in the way. */
const isPatched = () =>
  spawnSync(process.execPath, ['node_modules/patch-package', '--error-on-fail']).status === 0

/** Installs the packages when they are missing, or not those of package-lock.json with our changes. */
export async function installPackages() {
  if (isInstalled() && isPatched()) return
  console.info('Installing packages…')
  const npm = spawn('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  // Told to end, npm goes on for a while, in the way of the next start. That begins anew in any case.
  const end = () => npm.kill('SIGKILL')
  process.on('SIGINT', end).on('SIGTERM', end)
  const [status] = await once(npm, 'exit')
  process.off('SIGINT', end).off('SIGTERM', end)
  if (status !== 0) process.exit(status ?? 1)
}
