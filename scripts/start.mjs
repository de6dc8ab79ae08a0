import { spawn } from 'node:child_process'
import { installPackages } from './install.mjs'

installPackages()

// Ctrl+C reaches the whole group; this process only waits for its child to have cleaned up.
process.on('SIGINT', () => {})
process.on('SIGTERM', () => child.kill('SIGTERM'))
const child = spawn(process.execPath, ['--import', 'tsx', 'scripts/dev.ts'], { stdio: 'inherit' })
child.on('exit', (code) => process.exit(code ?? 0))
