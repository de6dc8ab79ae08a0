/** @jest-environment node */
import { mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { runInThisContext } from 'node:vm'
import {
  type Address,
  type BaseError,
  createPublicClient,
  createWalletClient,
  encodeFunctionData,
  erc20Abi,
  http,
  InvalidInputRpcError,
  parseEther,
  parseGwei,
  parseUnits,
  publicActions,
} from 'viem'
import { generatePrivateKey, type PrivateKeyAccount, privateKeyToAccount } from 'viem/accounts'
import {
  parseTransaction,
  serializeTransaction,
  type TransactionSerializableCIP64,
} from 'viem/celo'
import { arbitrumSepolia, celoAlfajores } from 'viem/chains'
import { keys } from '../keys'
import { type Services, startServices } from '../start'
import { tokens } from '../tokens'
import { startNode } from './node'

/**
 * One set of services for the whole file, so balances and blocks carry over from test to test.
 */
let services: Services
beforeAll(async () => {
  // Port 0 lets the system choose a free one, so tests take addresses from `services.urls`. The
  // short block time keeps the wait for receipts brief.
  services = await startServices({ port: 0, blockTime: 50 })
})
afterAll(() => services.stop())

/**
 * The assertion hides a misspelt symbol, which shows up only when a test reads a field of the
 * missing token.
 */
const token = (networkId: string, symbol: string) =>
  tokens.find((token) => token.networkId === networkId && token.symbol === symbol)!
const cUSD = token('celo-alfajores', 'cUSD')
const USDC = token('celo-alfajores', 'USDC')
const CELO = token('celo-alfajores', 'CELO')
/**
 * Receives payments in several tests, so its balance has to be compared with an earlier one, not
 * with a fixed sum.
 */
const shop: Address = '0x00000000000000000000000000000000000051ab'

/**
 * A function, because the URLs exist only after `beforeAll` has run. It polls more often than
 * blocks come.
 */
const celo = () => {
  const transport = http(services.urls.rpc['celo-alfajores'])
  return createPublicClient({ chain: celoAlfajores, transport, pollingInterval: 20 })
}

/**
 * Each wallet has a fresh key and holds exactly the gifts listed, with no native money unless CELO
 * is among them. `fund` mines before it returns, so the gifts can be spent at once.
 */
async function newWallet(gifts: { token: typeof cUSD; amount: string }[]) {
  const account = privateKeyToAccount(generatePrivateKey())
  await services.chains['celo-alfajores'].fund(account.address, gifts)
  const transport = http(services.urls.rpc['celo-alfajores'])
  return createWalletClient({ account, chain: celoAlfajores, transport })
}

const balance = ({ address }: typeof cUSD, owner: Address) =>
  celo().readContract({
    address: address!,
    abi: erc20Abi,
    functionName: 'balanceOf',
    args: [owner],
  })

test('what a chain keeps on the disk goes with it', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'chain-test-'))
  const files = () => readdirSync(folder, { recursive: true })
  const { process }: typeof globalThis = runInThisContext('globalThis') // other programs don't see that of Jest
  const places = { HOME: folder, TMPDIR: folder }
  // The node's process inherits these places, so its files land in the test's folder. The real
  // environment is restored as soon as the start succeeds or fails.
  const env = jest.replaceProperty(process, 'env', { ...process.env, ...places })
  const node = await startNode([]).finally(env.restore)
  // Mines until the node has really written state to the disk; otherwise the empty folder at the
  // end would prove nothing.
  while (!files().some((name) => `${name}`.endsWith('.json'))) await node.request('evm_mine')
  await node.stop()
  // Listed before the folder is removed and judged after, so a failing test leaves no folder
  // behind.
  const left = files()
  rmSync(folder, { recursive: true })
  expect(left).toEqual([])
})

describe('a fee paid in a token', () => {
  // The two cases differ in scale: cUSD has 18 decimals and is its own fee currency, while USDC
  // has 6 and pays through an adapter, hence 10^12 fee steps to one unit.
  test.each([
    { currency: cUSD, feeCurrency: cUSD.address!, unit: 1n },
    { currency: USDC, feeCurrency: USDC.feeCurrencyAdapterAddress!, unit: 10n ** 12n },
  ])('$currency.symbol', async ({ currency, feeCurrency, unit }) => {
    const wallet = await newWallet([{ token: currency, amount: '10' }])
    const client = celo()
    const amount = parseUnits('4', currency.decimals)
    const request = await wallet.prepareTransactionRequest({
      to: currency.address!,
      data: encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args: [shop, amount] }),
      feeCurrency,
    })
    // Signed and sent in separate steps, so the raw bytes go to the node's
    // `eth_sendRawTransaction` just as a wallet made them.
    const raw = await wallet.signTransaction(request)
    const before = await balance(currency, shop)
    const hash = await wallet.sendRawTransaction({ serializedTransaction: raw })

    // The pending count includes a waiting transaction, so it is 1 whether or not the block has
    // come yet.
    expect(
      await client.getTransactionCount({ address: wallet.account.address, blockTag: 'pending' })
    ).toBe(1)
    const receipt = await client.waitForTransactionReceipt({ hash })
    expect(receipt).toMatchObject({ status: 'success', transactionHash: hash })
    // Logs sit inside the receipt, so this shows that hashes are translated at depth too.
    expect(receipt.logs[0]!.transactionHash).toBe(hash)
    expect((await balance(currency, shop)) - before).toBe(amount)

    // The price is in the currency's own unit, 18 decimals even where the token has 6.
    const fee = receipt.gasUsed * receipt.effectiveGasPrice
    expect(fee).toBeGreaterThan(0n)
    // Of the 10 given, 4 went to the shop; what is missing from the remaining 6 is the fee.
    const paid =
      parseUnits('6', currency.decimals) - (await balance(currency, wallet.account.address))
    // Holds to the last unit only if the charge for the full gas limit was settled down to the gas
    // really used.
    expect(paid).toBe((fee + unit - 1n) / unit)
    // The wallet never had CELO, so anything above zero would be a part of the gas loan left
    // behind.
    expect(await client.getBalance({ address: wallet.account.address })).toBe(0n)

    const transaction = await client.getTransaction({ hash })
    // The node ran an ordinary transaction; viem reads this type from the 0x7b that is laid over
    // its answer.
    expect(transaction).toMatchObject({
      hash,
      type: 'cip64',
      from: wallet.account.address.toLowerCase(),
    })
    // The block must list the hash that the sender knows, not the node's own.
    const block = await client.getBlock({ blockNumber: receipt.blockNumber })
    expect(block.transactions).toEqual([hash])
  })

  test('takes CELO that the sender has for the payment, not for the gas', async () => {
    const wallet = await newWallet([
      { token: cUSD, amount: '1' },
      { token: CELO, amount: '3' },
    ])
    // Spends the whole CELO balance, which can work only if the gas is paid in cUSD.
    const hash = await wallet.sendTransaction({
      to: shop,
      value: parseEther('3'),
      feeCurrency: cUSD.address,
    })
    expect(await celo().waitForTransactionReceipt({ hash })).toMatchObject({ status: 'success' })
    expect(await celo().getBalance({ address: wallet.account.address })).toBe(0n)

    // The wallet now has no CELO. With the gas given, viem skips the estimate, so it is the
    // sending that gets refused, although the loan for gas would exceed this value of 1.
    const tooMuch = wallet.sendTransaction({
      to: shop,
      value: 1n,
      gas: 30000n,
      feeCurrency: cUSD.address,
    })
    await expect(tooMuch).rejects.toThrow('insufficient funds')
  })

  test('is refused when someone else changes the signed transaction', async () => {
    const wallet = await newWallet([{ token: cUSD, amount: '10' }])
    const request = await wallet.prepareTransactionRequest({
      to: shop,
      value: 0n,
      feeCurrency: cUSD.address,
    })
    const raw = await wallet.signTransaction(request)
    // Takes the valid signature off and puts it on a transaction with another recipient.
    const { r, s, v: _, yParity, ...transaction } = parseTransaction(raw)
    const forged = serializeTransaction(
      { ...(transaction as TransactionSerializableCIP64), to: USDC.address },
      { r: r!, s: s!, yParity: yParity! }
    )
    // The signature still recovers to an address, just not the wallet's. That address has no cUSD,
    // so the error speaks of funds and not of a signature.
    await expect(celo().sendRawTransaction({ serializedTransaction: forged })).rejects.toThrow(
      'insufficient funds'
    )
  })

  test('and too small a balance make the estimate fail as public nodes do', async () => {
    // 0.000001 cUSD is 10^12 steps; at 5 gwei, or 5 * 10^9, that buys 200 gas, far below the 21000
    // that any transaction needs.
    const wallet = await newWallet([{ token: cUSD, amount: '0.000001' }])
    const error: BaseError = await celo()
      .estimateGas({
        account: wallet.account,
        to: shop,
        feeCurrency: cUSD.address,
        maxFeePerGas: parseGwei('5'),
      })
      .catch((error) => error)
    // viem wraps the node's error in its own. `walk` digs out the one that stands for code -32000,
    // and its `details` hold the node's message.
    const refusal = error.walk((cause) => cause instanceof InvalidInputRpcError)
    expect(refusal).toMatchObject({
      details: expect.stringContaining('gas required exceeds allowance'),
    })
  })
})

describe('the relay that pays for gas', () => {
  const usdc = token('arbitrum-sepolia', 'USDC')
  const transfer = (to: Address, amount: bigint) => ({
    to: usdc.address!,
    data: encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args: [to, amount] }),
  })
  // Both clients sign with the same account and reach the same chain; they differ only in the way
  // there, by the provider with its key or by the relay.
  const clients = (account: PrivateKeyAccount) => {
    const provider = http(`${services.urls.rpc['arbitrum-sepolia']}/v2/`, {
      fetchOptions: { headers: { authorization: `Bearer ${keys.rpc['arbitrum-sepolia']}` } },
    })
    const relay = http(`${services.urls.api}/rpc/arbitrum-sepolia`)
    const chain = arbitrumSepolia
    return {
      direct: createWalletClient({ account, chain, transport: provider }).extend(publicActions),
      relayed: createWalletClient({ account, chain, transport: relay }).extend(publicActions),
    }
  }

  test('sends for a wallet without ETH, which its provider refuses', async () => {
    const account = privateKeyToAccount(generatePrivateKey())
    // USDC only, so the account can't pay for any gas itself.
    await services.chains['arbitrum-sepolia'].fund(account.address, [{ token: usdc, amount: '5' }])
    const { direct, relayed } = clients(account)

    // The price matters: the chain compares gas with the sender's balance only when the call names
    // one.
    const call = { ...transfer(shop, 2_000_000n), maxFeePerGas: parseGwei('9') }
    await expect(direct.estimateGas(call)).rejects.toThrow(
      /gas required exceeds allowance|insufficient funds/
    )
    // A fixed gas limit skips the estimate, so this tests the refusal of the signed transaction
    // itself.
    await expect(direct.sendTransaction({ ...call, gas: 100_000n })).rejects.toThrow(
      /insufficient funds/i
    )

    // The relay passes the signed bytes on unchanged, so the provider knows the transaction by the
    // same hash.
    const hash = await relayed.sendTransaction(call)
    const receipt = await direct.waitForTransactionReceipt({ hash, pollingInterval: 20 })
    expect(receipt).toMatchObject({ status: 'success', transactionHash: hash })
    // Zero again after the block: what was lent for gas and not used has been taken back.
    expect(await direct.getBalance({ address: account.address })).toBe(0n)
    const query = `networkIds[]=arbitrum-sepolia&includeTypes[]=SENT&address=${account.address}`
    const feed = await fetch(`${services.urls.api}/getWalletTransactions?${query}`)
    const { transactions } = await feed.json()
    // The gas wasn't the wallet's expense, so the feed must show its transfer without fees.
    expect(transactions).toMatchObject([{ transactionHash: hash, fees: [] }])
  })

  test('pays for gas only, not for what is sent', async () => {
    const { relayed } = clients(privateKeyToAccount(generatePrivateKey()))
    // The new account holds nothing. Its balance is compared with the value before the loan is
    // added, so lent gas money can't be sent away.
    const sent = relayed.sendTransaction({ to: shop, value: 1n, gas: 21_000n })
    await expect(sent).rejects.toThrow('insufficient funds')
  })

  test('providers answer only with their key', async () => {
    const url = `${services.urls.rpc['arbitrum-sepolia']}/v2/`
    const client = createPublicClient({
      chain: arbitrumSepolia,
      transport: http(url, { retryCount: 0 }),
    })
    // The client sends no authorization header, and viem's error carries the HTTP status of the
    // reply.
    await expect(client.getBlockNumber()).rejects.toMatchObject({ status: 401 })
  })
})
