import { exportWeb } from './exportWeb'
import { serveApp } from './serveApp'

const folder = 'node_modules/.cache/styleguide'

/** Builds the page that shows every component, and serves it unless asked for the build alone. */
async function main() {
  exportWeb('styleguide/start.ts', folder)
  if (process.argv.includes('--build')) return
  const { url } = await serveApp(folder)
  console.info(`\nThe style guide is ready: ${url}\nCtrl+C ends it.\n`)
}

void main()
