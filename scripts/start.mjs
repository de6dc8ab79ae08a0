import { spawn } from 'node:child_process'
import { installPackages } from './install.mjs'

const npm = process.ppid
await installPackages()

// Ctrl+C reaches the whole group; this process only waits for its child to have cleaned up.
process.on('SIGINT', () => {})
process.on('SIGTERM', () => child.kill('SIGTERM'))
const child = spawn(process.execPath, ['--import', 'tsx', 'scripts/dev.ts'], { stdio: 'inherit' })
// What ends npm without Ctrl+C, such as an editor's stop button, doesn't tell this process.
setInterval(() => process.ppid === npm || child.kill('SIGTERM'), 500).unref()
child.on('exit', (code) => process.exit(code ?? 0))
