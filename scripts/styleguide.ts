import { spawnSync } from 'node:child_process'
import { serveApp } from './serveApp'

const folder = 'node_modules/.cache/styleguide'

/** Builds the page that shows every component, and serves it unless asked for the build alone. */
async function main() {
  const cli = ['node_modules/expo/bin/cli', 'export', '--platform', 'web', '--output-dir', folder]
  const { status } = spawnSync(process.execPath, cli, {
    stdio: 'inherit',
    env: {
      ...process.env,
      APP_ENTRY: 'src/styleguide/start.ts',
      EXPO_OFFLINE: '1',
      EXPO_NO_TELEMETRY: '1',
    },
  })
  if (status !== 0 || process.argv.includes('--build')) {
    process.exit(status ?? 1)
  }
  const { url } = await serveApp(folder)
  console.info(`\nThe style guide is ready: ${url}\nCtrl+C ends it.\n`)
}

void main()
