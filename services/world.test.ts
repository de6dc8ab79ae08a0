/** @jest-environment node */
import fs from 'node:fs'
import net from 'node:net'
import os from 'node:os'
import path from 'node:path'
import { type Address, createWalletClient, erc20Abi, http, parseEther, publicActions } from 'viem'
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts'
import { celoAlfajores } from 'viem/chains'
import { FAUCET } from './chains/consts'
import { tokenContract } from './chains/genesis'
import { html } from './html'
import { KNOWN_WALLETS } from './keeper'
import type { StandIn } from './service'
import { type Options, type Services, startServices } from './start'
import { networkIds, tokens } from './tokens'

const CELO = 'celo-alfajores'
const cUSD = tokens.find(({ symbol }) => symbol === 'cUSD')!
const shop: Address = '0x00000000000000000000000000000000000051ab'
const account = privateKeyToAccount(generatePrivateKey())

let root: string
let running: Services[] = []
beforeEach(() => {
  root = fs.mkdtempSync(path.join(os.tmpdir(), 'world-'))
})
afterEach(async () => {
  await stop()
  fs.rmSync(root, { recursive: true })
})

async function start(name: string, options: Options = {}) {
  const folder = path.join(root, name)
  const services = await startServices({ port: 0, blockTime: 60_000, folder, ...options })
  running.push(services)
  const { base, rpc } = services.urls
  const call = async (path: string, body?: object) => {
    const response = await fetch(
      base + path,
      body && { method: 'POST', body: JSON.stringify(body) }
    )
    return response.json().catch(() => undefined)
  }
  const wallet = createWalletClient({
    account,
    chain: celoAlfajores,
    transport: http(rpc[CELO]),
  }).extend(publicActions)
  const token = (address = cUSD.address!) => ({ address, abi: erc20Abi })
  return {
    ...services,
    call,
    wallet,
    balance: (owner: Address, address?: Address) =>
      wallet.readContract({ ...token(address), functionName: 'balanceOf', args: [owner] }),
    pay: (nonce: number) =>
      wallet.writeContract({
        ...token(),
        functionName: 'transfer',
        args: [shop, parseEther('1')],
        feeCurrency: cUSD.address,
        nonce,
        gas: 100_000n,
      }),
    feed: () =>
      call(
        `/api/getWalletTransactions?address=${account.address}&includeTypes[]=SENT&includeTypes[]=RECEIVED${networkIds.map((id) => `&networkIds[]=${id}`).join('')}`
      ),
  }
}

async function stop() {
  await Promise.all(running.map((services) => services.stop()))
  running = []
}

test('after a kill the world goes on with its money, history and data', async () => {
  const first = await start('first')
  for (const networkId of networkIds) {
    await first.call('/test/fund', { address: account.address, networkId })
  }
  const hash = await first.pay(0)
  await first.chains[CELO].mine()
  await first.call('/test/gates', { a_gate: true })
  const waiting = await first.pay(1)
  const seen = async (world: typeof first) => {
    const { gasUsed, effectiveGasPrice, type } = await world.wallet.getTransactionReceipt({ hash })
    return {
      receipt: { gasUsed, effectiveGasPrice, type },
      feed: await world.feed(),
      money: [await world.balance(account.address), await world.wallet.getBalance(account)],
      gates: (await world.call('/statsig/v1/initialize', {})).feature_gates,
    }
  }
  const before = await seen(first)

  // What a kill leaves: the files of this moment, the last line torn, the lock of a dead process.
  fs.cpSync(path.join(root, 'first'), path.join(root, 'killed'), { recursive: true })
  fs.appendFileSync(path.join(root, 'killed', `${CELO}.jsonl`), '[["evm_mi')
  fs.writeFileSync(path.join(root, 'killed', 'pid'), '99999999')
  await expect(start('first')).rejects.toThrow('run already')
  const second = await start('killed')
  expect(await seen(second)).toEqual(before)

  // The payment that was waiting can be sent again, and a stop still gives it its block.
  expect(await second.pay(1)).toBe(waiting)
  await stop()
  const third = await start('killed')
  expect(await third.balance(shop)).toBe(parseEther('2'))
  const [newest] = (await third.feed()).transactions
  expect(newest).toMatchObject({ transactionHash: waiting, status: 'Complete' })

  await stop()
  const fresh = await start('killed', { fresh: true })
  expect((await fresh.feed()).transactions).toEqual([])
  expect((await fresh.call('/statsig/v1/initialize', {})).feature_gates.a_gate).toBeUndefined()
})

test('a wallet from an earlier world has money again, and none of its nonces', async () => {
  fs.mkdirSync(path.join(root, 'old'))
  const wallets = JSON.stringify({ $set: [account.address] })
  fs.writeFileSync(path.join(root, 'old', `${KNOWN_WALLETS}.json`), wallets)
  const fresh = await start('old', { fresh: true })
  const nonce = await fresh.wallet.getTransactionCount(account)
  expect(nonce).toBeGreaterThan(1e9)
  await fresh.pay(nonce)
  await fresh.chains[CELO].mine()
  expect(await fresh.balance(shop)).toBe(parseEther('1'))
})

test('a kept world gets a newer stand-in, once', async () => {
  const address: Address = '0x0000000000000000000000000000000000000ca7'
  const name = 'A name that is too long to stand in one slot'
  const token = { ...cUSD, address, name }
  const newer: StandIn = ({ chains }) => ({
    contracts: [tokenContract(token, FAUCET, '10')],
    seeds: { stock: () => chains[CELO].fund(shop, [{ token, amount: '3' }]) },
    configs: { multi_chain_features: { showCats: '{origin}/cats' } },
    database: { 'providerLogos/Cats': 'cat.svg' },
  })
  const old = await start('world')
  await old.reset()
  await old.chains[CELO].fund(shop)
  await stop()
  await start('world', { more: [newer] })
  await stop()

  const { balance, wallet, call, urls } = await start('world', { more: [newer] })
  expect(await balance(shop)).toBe(parseEther(cUSD.gift))
  expect(await balance(shop, address)).toBe(parseEther('3'))
  expect(await balance(FAUCET, address)).toBe(parseEther('7'))
  expect(await wallet.readContract({ address, abi: erc20Abi, functionName: 'name' })).toBe(name)
  const { dynamic_configs } = await call('/statsig/v1/initialize', {})
  expect(dynamic_configs.multi_chain_features.value).toMatchObject({
    showCats: `${urls.base}/cats`,
    showSend: networkIds,
  })
  expect(Object.keys(await call('/firebase/database/providerLogos.json'))).toEqual(
    expect.arrayContaining(['Simplex', 'Cats'])
  )
})

test('a stand-in has its sockets and its section, for this machine alone', async () => {
  const echo: StandIn = () => ({
    sockets: { '/echo': (socket, query) => socket.send(query.get('word')!) },
    section: { title: 'Echo', body: () => html`<p>${'<script>'}</p>` },
  })
  const { urls } = await start('world', { more: [echo] })
  const { WebSocket } = require('../node_modules/ws/index.js') as typeof import('ws')
  const socket = new WebSocket(`${urls.base}/echo/?word=hello`)
  expect(String(await new Promise((resolve) => socket.once('message', resolve)))).toBe('hello')
  expect(await (await fetch(urls.base)).text()).toContain('<h2>Echo</h2><p>&#60;script&#62;</p>')

  // A server on every interface would answer at these too.
  const others = Object.values(os.networkInterfaces())
    .flatMap((addresses) => addresses!.map(({ address }) => address))
    .filter((address) => address !== '127.0.0.1' && !address.startsWith('fe80'))
  for (const host of others) {
    const outcome = await new Promise((resolve) =>
      net.connect(Number(new URL(urls.base).port), host, () => resolve(host)).on('error', resolve)
    )
    expect(outcome).toMatchObject({ code: 'ECONNREFUSED' })
  }
})
