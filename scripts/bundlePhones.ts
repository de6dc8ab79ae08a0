// Bundles the app for the phones by the command of their release builds, and has Hermes compile it.
// With a platform's name it only bundles that one, which is all that its tests need.
import { execFileSync } from 'node:child_process'
import { mkdirSync, rmSync } from 'node:fs'
import { bundleCommand, bundleOf, platforms } from '../e2e/phones/bundles'
import { compileForHermes } from './compileForHermes'

const asked = platforms.filter((platform) => process.argv.includes(platform))

for (const platform of asked.length > 0 ? asked : platforms) {
  const { folder, script } = bundleOf(platform)
  rmSync(folder, { recursive: true, force: true })
  mkdirSync(folder, { recursive: true })
  execFileSync(process.execPath, bundleCommand(platform, folder), {
    stdio: 'inherit',
    env: { ...process.env, CONFIG: 'local' },
  })
  if (asked.length === 0) {
    // Optimizing would take many times as long, and refuse nothing more.
    compileForHermes(script, '-O0')
  }
}
