import { loadSettings } from '../config/load'
import { startServices, WORLD_FOLDER } from '../services/start'
import { startBundler } from './bundler'
import { localSettings } from './localSettings'
import { freePort } from './ports'
import { serveApp } from './serveApp'

const parts: { stop: () => unknown }[] = []
let isEnding = false

async function end(code: number) {
  if (isEnding) return
  isEnding = true
  await Promise.allSettled(parts.map(({ stop }) => stop()))
  process.exit(code)
}

/** Everything that a wallet to try needs: local chains, local services, and the app in the browser. */
async function main(flags: string[]) {
  const appPort = await freePort(8081, 'the app')
  const appUrl = `http://localhost:${appPort}`
  // Another build has services of its own, whose settings the local ones must not replace.
  const isLocal = (process.env.CONFIG || 'local') === 'local'
  const fresh = flags.includes('--fresh')
  const services = isLocal
    ? await startServices({ folder: WORLD_FOLDER, fresh, appUrl })
    : undefined
  if (services) parts.push(services)
  process.on('SIGINT', () => end(0)).on('SIGTERM', () => end(0))

  const settings = services ? localSettings(services.urls.base) : loadSettings()
  if (flags.includes('--dev')) {
    console.info('Building the app…')
    const bundler = startBundler(appPort, settings, end)
    parts.push(bundler)
    await bundler.ready
  } else {
    parts.push(await serveApp('dist', settings, appPort))
  }

  console.info(`\nYour wallet is ready: ${appUrl}`)
  if (services) console.info(`The outside world:    ${services.urls.base}`)
  console.info('Ctrl+C ends it.\n')
}

main(process.argv.slice(2)).catch((error) => {
  console.error(error.message)
  end(1)
})
