import { spawn } from 'node:child_process'
import { startServices } from '../services/start'
import { localSettings } from './localSettings'
import { freePort } from './ports'

/** Everything that a wallet to try needs: local chains, local services, and the app in the browser. */
async function main() {
  // Another build has services of its own, whose settings the local ones must not replace.
  const isLocal = (process.env.CONFIG || 'local') === 'local'
  const servicesPort = isLocal && (await freePort(4310, 'the local services'))
  const appPort = await freePort(8081, 'the app')
  const services = servicesPort ? await startServices({ port: servicesPort }) : undefined
  const url = `http://localhost:${appPort}`

  const bundler = spawn(
    process.execPath,
    ['node_modules/expo/bin/cli', 'start', '--web', '--port', `${appPort}`],
    {
      stdio: ['ignore', 'inherit', 'inherit'],
      env: {
        ...process.env,
        ...(services && localSettings(services.urls.base)),
        BROWSER: 'none',
        EXPO_OFFLINE: '1',
        EXPO_NO_TELEMETRY: '1',
        // Or it fetches a debugger for phones: a large download, which goes on after Ctrl+C.
        EXPO_UNSTABLE_HEADLESS: '1',
      },
    }
  )
  let stopping = false
  const stop = async (code: number) => {
    if (stopping) return
    stopping = true
    bundler.kill()
    await services?.stop()
    process.exit(code)
  }
  process.on('SIGINT', () => stop(0))
  process.on('SIGTERM', () => stop(0))
  bundler.on('exit', (code) => stop(code ?? 1))

  await firstBundle(url)
  console.info(`\nYour wallet is ready: ${url}\nCtrl+C ends it.\n`)
}

/** Asks for the page's script once, so that the first visit doesn't wait for it to be built. */
async function firstBundle(url: string) {
  console.info('Building the app…')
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

void main()
