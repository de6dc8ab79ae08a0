/**
 * Compiles the contracts of this folder into artifacts/code.json, which is committed so that a start
 * doesn't wait for the compiler. Run after a change: npx tsx services/contracts/compile.ts
 */
import fs from 'node:fs'
import path from 'node:path'

const solc = require('solc') as { compile: (input: string) => string }

interface Output {
  errors?: { severity: string; formattedMessage: string }[]
  contracts: Record<
    string,
    Record<string, { evm: { deployedBytecode: { object: string } }; storageLayout: StorageLayout }>
  >
}
interface StorageLayout {
  storage: { label: string; slot: string }[]
}

/** Code as it stands on the chain, and the storage slot of each variable. */
export type Code = Record<string, { code: string; slots: Record<string, number> }>

export function compile(): Code {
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
          outputSelection: { '*': { '*': ['evm.deployedBytecode.object', 'storageLayout'] } },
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
      .map(([name, { evm, storageLayout }]) => [
        name,
        {
          code: `0x${evm.deployedBytecode.object}`,
          slots: Object.fromEntries(
            storageLayout.storage.map(({ label, slot }) => [label, Number(slot)])
          ),
        },
      ])
  )
}

if (require.main === module) {
  fs.writeFileSync(
    path.join(__dirname, 'artifacts/code.json'),
    `${JSON.stringify(compile(), null, 2)}\n`
  )
}
