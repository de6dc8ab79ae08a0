import { execFileSync } from 'node:child_process'
import path from 'node:path'

const system = { darwin: 'osx', win32: 'win64' }[process.platform as string] ?? 'linux64'
const hermesc = path.join('node_modules/hermes-compiler/hermesc', `${system}-bin`, 'hermesc')

/** Compiles a phone's bundle, and gives the file of its bytecode. */
export function compileForHermes(script: string, ...flags: string[]): string {
  const bytecode = `${script}.hbc`
  execFileSync(hermesc, ['-w', ...flags, '-emit-binary', '-out', bytecode, script], {
    stdio: 'inherit',
  })
  return bytecode
}
