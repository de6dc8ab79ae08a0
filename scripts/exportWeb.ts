import { spawnSync } from 'node:child_process'

/** Builds a web page that starts from another file than the app's, such as the style guide. */
export function exportWeb(entry: string, folder: string): void {
  const cli = ['node_modules/expo/bin/cli', 'export', '--platform', 'web', '--output-dir', folder]
  const { status } = spawnSync(process.execPath, cli, {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, APP_ENTRY: entry, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  })
  if (status !== 0) process.exit(status ?? 1)
}
