import { execFileSync } from 'node:child_process'
import { statSync } from 'node:fs'
import { bundleOf } from '../../e2e/phones/bundles'
import { compileForHermes } from '../compileForHermes'
import { tellLimited } from './measure'

/** The size of the app's code in an Android release build, which optimizes it and keeps no debug tables. */
export function benchBytecode(): void {
  execFileSync(process.execPath, ['--import', 'tsx', 'scripts/bundlePhones.ts', 'android'])
  const bytecode = compileForHermes(bundleOf('android').script, '-O', '-output-source-map')
  const size = statSync(bytecode).size / 1e6
  tellLimited(`Android's bytecode: ${size.toFixed(1)} MB`, size, 12)
}
