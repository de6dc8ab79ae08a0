import { spawn } from 'node:child_process'
import { createInterface } from 'node:readline'

/** What the bundler says when all is well. */
const ROUTINE =
  /^(Web Bundled |Skipping web setup|Using src\/app |Waiting on |Logs for your project|Stopped server|$)/

/** Serves the app as it is being worked on: each part is bundled when it is asked for, and after a change. */
export function startBundler(
  port: number,
  settings: Record<string, string>,
  onExit: (code: number) => void
) {
  const bundler = spawn(
    process.execPath,
    ['node_modules/expo/bin/cli', 'start', '--web', '--localhost', '--port', `${port}`],
    {
      stdio: ['ignore', 'pipe', 'pipe'],
      env: {
        ...process.env,
        ...settings,
        BROWSER: 'none',
        EXPO_OFFLINE: '1',
        EXPO_NO_TELEMETRY: '1',
        // Otherwise Expo fetches a debugger for phones: a large download, which goes on after Ctrl+C.
        EXPO_UNSTABLE_HEADLESS: '1',
      },
    }
  )
  for (const input of [bundler.stdout, bundler.stderr]) {
    createInterface({ input }).on('line', (line) => ROUTINE.test(line) || console.info(line))
  }
  bundler.on('exit', (code) => onExit(code ?? 1))
  return { ready: firstBundle(`http://localhost:${port}`), stop: () => bundler.kill() }
}

/** Asks for the page's script once, so that the first visit doesn't wait for it to be built. */
async function firstBundle(url: string) {
  for (;;) {
    const page = await fetch(url).catch(() => null)
    if (page?.ok) {
      const script = /<script src="([^"]+)"/.exec(await page.text())?.[1]
      if (script) await (await fetch(new URL(script, url))).arrayBuffer()
      return
    }
    await new Promise((resolve) => setTimeout(resolve, 200))
  }
}
