import { spawn } from 'node:child_process'
import { installPackages } from './install.mjs'
import { runChanged, webBundle } from './runChanged.mjs'

const npm = process.ppid
const flags = process.argv.slice(2)
await installPackages()

if (!flags.includes('--dev')) {
  const { passed, output } = await runChanged(webBundle, () => console.info('Building the app…'))
  if (!passed) {
    console.error(output)
    process.exit(1)
  }
}

// Ctrl+C reaches the whole group; this process only waits for its child to have cleaned up.
process.on('SIGINT', () => {})
process.on('SIGTERM', () => child.kill('SIGTERM'))
const child = spawn(process.execPath, ['--import', 'tsx', 'scripts/serve.ts', ...flags], {
  stdio: 'inherit',
})
// What ends npm without Ctrl+C, such as an editor's stop button, doesn't tell this process.
setInterval(() => process.ppid === npm || child.kill('SIGTERM'), 500).unref()
child.on('exit', (code) => process.exit(code ?? 0))
