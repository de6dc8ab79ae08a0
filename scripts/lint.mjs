import { spawnSync } from 'node:child_process'

// Each tells what it finds, whatever the one before has found.
for (const script of ['lint:code', 'lint:start', 'lint:layers']) {
  const { status } = spawnSync('npm', ['run', '--silent', script], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  })
  if (status !== 0) process.exitCode = 1
}
