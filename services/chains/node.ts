import { spawn } from 'node:child_process'
import http from 'node:http'
import { LOOPBACK } from '../../scripts/ports'

export class RpcError extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data?: unknown
  ) {
    super(message)
  }
}

/** A running chain, as its process answers: no block comes unless `evm_mine` asks for one. */
export interface Node {
  request: <Result = unknown>(method: string, params?: unknown[]) => Promise<Result>
  stop: () => Promise<void>
}

// The package's own start script adds a process and half a second, so its binary is run directly.
function findBinary() {
  const arch = process.arch === 'arm64' ? 'arm64' : 'amd64'
  const suffix = process.platform === 'win32' ? '.exe' : ''
  const platform = `${process.platform}-${arch}`
  try {
    return require.resolve(`@foundry-rs/anvil-${platform}/bin/anvil${suffix}`)
  } catch {
    throw new Error(`The local chains have no program for ${platform}`)
  }
}

/**
 * The shell ends the chain as soon as its input closes, which also happens when this process is killed: no
 * chain is ever left behind, nor the old states that it keeps on the disk.
 */
const END_WITH_INPUT = `
  states=$(mktemp -d)
  "$@" --cache-path "$states" &
  read _
  kill $! 2>/dev/null
  wait
  rm -rf "$states"
`
const ALWAYS = ['--host', LOOPBACK, '--port', '0', '--no-mining']

export async function startNode(options: string[]): Promise<Node> {
  const child = spawn(
    'sh',
    ['-c', END_WITH_INPUT, 'sh', findBinary(), ...ALWAYS, ...options],
    // In a group of its own, which Ctrl+C doesn't reach: the last block is still to be made then.
    { stdio: ['pipe', 'pipe', 'inherit'], detached: true }
  )
  const ended = new Promise<void>((resolve) => child.once('close', () => resolve()))
  const port = await new Promise<number>((resolve, reject) => {
    let output = ''
    child.stdout.on('data', function read(data: Buffer) {
      output += data
      const listening = /Listening on [\d.]+:(\d+)/.exec(output)
      if (listening) {
        child.stdout.off('data', read).resume()
        resolve(Number(listening[1]))
      }
    })
    child.once('error', reject)
    ended.then(() => reject(new Error(`A local chain did not start:\n${output}`)))
  })

  const agent = new http.Agent({ keepAlive: true })
  const post = (body: string) =>
    new Promise<string>((resolve, reject) => {
      const headers = { 'content-type': 'application/json' }
      http
        .request({ host: LOOPBACK, port, agent, method: 'POST', headers }, (response) => {
          const parts: Buffer[] = []
          response.on('data', (part) => parts.push(part))
          response.on('end', () => resolve(Buffer.concat(parts).toString()))
          response.on('error', reject)
        })
        .on('error', reject)
        .end(body)
    })

  return {
    request: async (method, params = []) => {
      const reply = await post(JSON.stringify({ jsonrpc: '2.0', id: 1, method, params }))
      const { result, error } = JSON.parse(reply)
      if (error) {
        throw new RpcError(error.code, error.message, error.data)
      }
      return result
    },
    stop: () => {
      agent.destroy()
      child.stdin.end()
      return ended
    },
  }
}
