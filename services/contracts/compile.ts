/**
 * Compiles the contracts of this folder into artifacts/, a file for each, which are committed so that a
 * start doesn't wait for the compiler. Run after a change: npm run contracts
 */
import fs from 'node:fs'
import path from 'node:path'

const solc = require('solc') as { compile: (input: string) => string }

interface Output {
  errors?: { severity: string; formattedMessage: string }[]
  contracts: Record<
    string,
    Record<
      string,
      { abi: object[]; evm: { deployedBytecode: { object: string } }; storageLayout: StorageLayout }
    >
  >
}
interface StorageLayout {
  storage: { label: string; slot: string }[]
}

export const ARTIFACTS = path.join(__dirname, 'artifacts')

/** By file name: ABI, code as it stands on the chain, and the slot of each variable that has one alone. */
export function compile(): Record<string, object> {
  const sources = Object.fromEntries(
    fs
      .readdirSync(__dirname)
      .filter((file) => file.endsWith('.sol'))
      .map((file) => [file, { content: fs.readFileSync(path.join(__dirname, file), 'utf8') }])
  )
  const output = JSON.parse(
    solc.compile(
      JSON.stringify({
        language: 'Solidity',
        sources,
        settings: {
          optimizer: { enabled: true, runs: 200 },
          evmVersion: 'cancun',
          metadata: { appendCBOR: false },
          outputSelection: {
            '*': { '*': ['abi', 'evm.deployedBytecode.object', 'storageLayout'] },
          },
        },
      })
    )
  ) as Output
  const errors = output.errors?.filter(({ severity }) => severity === 'error') ?? []
  if (errors.length > 0) {
    throw new Error(errors.map(({ formattedMessage }) => formattedMessage).join('\n'))
  }
  return Object.fromEntries(
    Object.values(output.contracts)
      .flatMap((contracts) => Object.entries(contracts))
      .filter(([, { evm }]) => evm.deployedBytecode.object)
      .map(
        ([
          name,
          {
            abi,
            evm,
            storageLayout: { storage },
          },
        ]) => [
          `${name}.json`,
          {
            code: `0x${evm.deployedBytecode.object}`,
            slots: Object.fromEntries(
              storage
                .filter(({ slot }) => storage.filter((other) => other.slot === slot).length === 1)
                .map(({ label, slot }) => [label, Number(slot)])
            ),
            abi,
          },
        ]
      )
  )
}

if (require.main === module) {
  const artifacts = compile()
  fs.rmSync(ARTIFACTS, { recursive: true, force: true })
  fs.mkdirSync(ARTIFACTS)
  for (const [file, artifact] of Object.entries(artifacts)) {
    fs.writeFileSync(path.join(ARTIFACTS, file), `${JSON.stringify(artifact)}\n`)
  }
}
