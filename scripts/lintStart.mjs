// Keeps heavy packages out of what the browser loads before it shows anything: all that index.ts reaches
// without an import(). The build weighs the start (scripts/finishPage.ts); this tells sooner, and why.
import { existsSync, readFileSync } from 'node:fs'

const heavy = [
  'viem(?!/celo$|/op-stack$)', // but for the chains' definitions
  'valibot|libphonenumber-js|countries-list|date-fns|ibantools|fuzzysort|qr|persona',
  '@noble/curves|@scure/bip3[29]|expo-(camera|contacts|image|video)',
  '@auth0|@coinbase|@crowdin|@reown|@segment|@sentry|@statsig|@toruslabs|@walletconnect',
]
const isHeavy = (name) => new RegExp(`^(${heavy.join('|')})(/|$)`).test(name)
const valueImports = /(?:^import (?!type )(?:[^']+ from )?|\brequire\()'([^']+)'/gm
const fileOf = (name) =>
  ['.web.ts', '.web.tsx', '.ts', '.tsx'].map((ending) => name + ending).find(existsSync)

/** Each file with the shortest way to it. */
const ways = new Map([['index.ts', 'index.ts']])
for (const [file, way] of ways) {
  for (const [, name] of readFileSync(file, 'utf8').matchAll(valueImports)) {
    const next = name.startsWith('src/') && fileOf(name)
    if (next && !ways.has(next)) ways.set(next, `${way}\n  → ${next}`)
    if (isHeavy(name)) {
      console.error(`The start would load ${name}:\n  ${way}`)
      console.error(
        'Break this chain with an import(), or with src/utils/lazily.ts for a worker.\n'
      )
      process.exitCode = 1
    }
  }
}
