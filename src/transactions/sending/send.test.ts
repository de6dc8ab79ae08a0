// The app's own store, keychain and chain clients against real chains.

import BigNumber from 'bignumber.js'
import { BASE_FEE } from 'services/chains/consts'
import { tokens } from 'services/tokens'
import { publicClient } from 'src/chain/clients'
import { getFeeCurrencyAndAmounts } from 'src/chain/fees'
import {
  prepareERC20TransferTransaction,
  prepareSendNativeAssetTransaction,
  prepareTransactions,
} from 'src/chain/prepareTransactions'
import { getSerializablePreparedTransactions } from 'src/chain/serializableTransactions'
import { getChainWallet } from 'src/chain/wallets'
import { fetchTokenBalancesSaga } from 'src/tokens/saga'
import { tokensByIdSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { findFreeNonce, findLowestNonce } from 'src/transactions/sending/findFreeNonce'
import { getTransactionReceipt } from 'src/transactions/sending/finishRecord'
import { recordOf, withoutRecord } from 'src/transactions/sending/records'
import { sendPreparedTransactions } from 'src/transactions/sending/send'
import { addStandbyTransaction, transactionEnded, transactionSigned } from 'src/transactions/slice'
import type { NewStandbyTransaction } from 'src/transactions/types'
import { newTransactionContext, TokenTransactionTypeV2 } from 'src/transactions/types'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'
import { pause } from 'src/utils/waiting'
import { networkConfig } from 'src/web3/networkConfig'
import { getNetworkFromNetworkId, Network, NetworkId } from 'src/web3/networks'
import { getConnectedUnlockedAccount } from 'src/web3/saga'
import { control } from 'testing/control'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'
import { type Hex, keccak256, numberToHex, parseUnits } from 'viem'
import { generatePrivateKey, privateKeyToAddress } from 'viem/accounts'
import { sendRawTransaction, sendTransaction, waitForTransactionReceipt } from 'viem/actions'

let app: AppWithWallet
let services: AppWithWallet['services']
let run: AppWithWallet['run']
let sender: Hex
const receiver = privateKeyToAddress(generatePrivateKey())

beforeAll(async () => {
  app = await startAppWithWallet({ services: { blockTime: 50 } })
  services = app.services
  run = app.run
  sender = app.state().web3.account as Hex
  await run(getConnectedUnlockedAccount)
  const given = tokens.filter(({ gift }) => gift !== '0')
  do {
    await run(fetchTokenBalancesSaga)
  } while (tokenList().filter(({ balance }) => balance.gt(0)).length < given.length)
})

const tokenList = () =>
  Object.values(tokensByIdSelector(app.state(), Object.values(NetworkId))).map((token) => token!)

/** Sends one of a token, its fee paid by the named token, and waits until it is confirmed. */
async function pay(networkId: NetworkId, symbol: string, feeSymbol = symbol, amount = '0.01') {
  const find = (wanted: string) =>
    tokenList().find((token) => token.networkId === networkId && token.symbol === wanted)!
  const [token, feeCurrency] = [find(symbol), find(feeSymbol)]
  const transfer = {
    fromWalletAddress: sender,
    toWalletAddress: receiver,
    sendToken: token,
    amount: parseUnits(amount, token.decimals),
    feeCurrencies: [feeCurrency],
  }
  const prepared = await (token.address
    ? prepareERC20TransferTransaction({
        ...transfer,
        sendToken: { ...token, address: token.address },
      })
    : prepareSendNativeAssetTransaction(transfer))
  if (prepared.type !== 'possible') throw new Error(prepared.type)
  if (networkId !== 'celo-alfajores') {
    // Gas has become dearer when the user has made up their mind.
    const price = numberToHex((BASE_FEE * 118n) / 100n)
    await services.chains[networkId as 'base-sepolia'].request('anvil_setNextBlockBaseFeePerGas', [
      price,
    ])
  }

  const context = newTransactionContext('test', 'Pay')
  const createRecord = recordOf(networkId, context, {
    type: TokenTransactionTypeV2.Sent,
    amount: { value: `-${amount}`, tokenId: token.tokenId },
    address: receiver,
    metadata: {},
  })
  const transactions = getSerializablePreparedTransactions(prepared.transactions)
  const { hashes } = await run(
    sendPreparedTransactions,
    transactions.map((transaction) => ({ transaction, createRecord })),
    networkId
  )
  const record = () =>
    app
      .state()
      .transactions.standbyTransactions.find(
        ({ transactionHash }) => transactionHash === hashes[0]
      )!
  expect(record()).toMatchObject({ context, status: 'Pending' })
  await run(getTransactionReceipt, record(), getNetworkFromNetworkId(networkId)!)
  return { record: record(), feeCurrency, ...getFeeCurrencyAndAmounts(prepared) }
}

test.each([
  ['celo-alfajores', 'CELO', 'CELO'],
  ['celo-alfajores', 'CELO', 'cREAL'], // worth less, so the price of gas is a higher number
  ['celo-alfajores', 'cUSD', 'cUSD'],
  ['celo-alfajores', 'cEUR', 'USDC'], // six decimals, paid through an adapter
  ['ethereum-sepolia', 'ETH', 'ETH'],
  ['arbitrum-sepolia', 'ETH', 'ETH'],
  ['op-sepolia', 'ETH', 'ETH'],
  ['polygon-pos-amoy', 'POL', 'POL'],
  ['base-sepolia', 'USDC', 'ETH'],
] as const)('on %s, %s is sent and the fee paid in %s', async (networkId, symbol, feeSymbol) => {
  const { record, feeCurrency, maxFeeAmount } = await pay(networkId as NetworkId, symbol, feeSymbol)
  expect(record.status).toBe('Complete')
  expect(record.timestamp).toBeGreaterThan(Date.now() - ONE_DAY_IN_MILLIS)
  const [fee] = record.fees!
  expect(fee!.amount.tokenId).toBe(feeCurrency.tokenId)
  expect(Number(fee!.amount.value)).toBeGreaterThan(0)
  expect(Number(fee!.amount.value)).toBeLessThanOrEqual(maxFeeAmount!.toNumber())
})

describe('the token that pays the fee', () => {
  beforeAll(() => run(fetchTokenBalancesSaga)) // the wallet has spent some

  const token = (networkId: string, symbol: string, balance?: string) => {
    const found = tokenList().find(
      (each) => each.networkId === networkId && each.symbol === symbol
    )!
    return balance === undefined ? found : { ...found, balance: new BigNumber(balance) }
  }
  const prepareAll = (
    [spent, ...others]: TokenInfo[],
    options: { amount?: string; multiplier?: number; from?: string } = {}
  ) =>
    prepareTransactions({
      feeCurrencies: [spent!, ...others],
      spendToken: spent,
      spendTokenAmount: new BigNumber(options.amount ?? spent!.balance).shiftedBy(spent!.decimals),
      decreasedAmountGasFeeMultiplier: options.multiplier,
      baseTransactions: [
        { from: (options.from ?? sender) as Hex, to: receiver, value: parseUnits('0.001', 18) },
      ],
      origin: 'send',
    })

  test('is the next one when the first has nothing, or is spent whole', async () => {
    const [celo, cusd] = [token('celo-alfajores', 'CELO'), token('celo-alfajores', 'cUSD')]
    const empty = { ...celo, balance: new BigNumber(0) }
    expect(await prepareAll([empty, cusd])).toMatchObject({ type: 'possible', feeCurrency: cusd })
    expect(await prepareAll([celo, cusd])).toMatchObject({ type: 'possible', feeCurrency: cusd })
  })

  const prepare = (...feeCurrencies: TokenInfo[]) =>
    prepareTransactions({
      baseTransactions: [{ from: sender, to: receiver, value: 1n }],
      origin: 'send',
      feeCurrencies,
    })

  test('is the next one when its node refuses the first', async () => {
    const [cusd, ceur] = [token('celo-alfajores', 'cUSD'), token('celo-alfajores', 'cEUR')]
    const unregistered = { ...cusd, address: receiver }
    expect(await prepare(unregistered, ceur)).toMatchObject({ type: 'possible', feeCurrency: ceur })
    await expect(prepare(unregistered)).rejects.toThrow(/unregistered fee-currency/)
  })

  test.each([
    { code: -32005, message: 'limit exceeded', asked: 'node', next: 'no other' },
    { code: -32603, message: 'Internal error', asked: 'contract', next: 'no other' },
    { code: 3, message: 'execution reverted: no price', asked: 'contract', next: 'the next' },
    { code: -32000, message: 'execution reverted', asked: 'node', next: 'the next' },
  ])('after "$message" of the $asked is $next one', async ({ asked, next, ...error }) => {
    const [cusd, ceur] = [token('celo-alfajores', 'cUSD'), token('celo-alfajores', 'cEUR')]
    const path = '/rpc/celo-alfajores'
    const about = asked === 'contract' ? `0000${cusd.address!.slice(2)}` : `["${cusd.address}"]`
    const body = { jsonrpc: '2.0', id: 1, error }
    await control(services, '/next', { path, about, body, isLasting: true })
    const prepared = prepare(cusd, ceur)
    if (next === 'no other') await expect(prepared).rejects.toThrow(error.message)
    else expect(await prepared).toMatchObject({ type: 'possible', feeCurrency: ceur })
    await control(services, '/asBefore', { path })
  })

  test('leaves less to send when it is all that there is', async () => {
    const ether = token('base-sepolia', 'ETH')
    const result = await prepareAll([ether], { multiplier: 1.5 })
    if (result.type !== 'need-decrease-spend-amount-for-gas') throw new Error(result.type)
    const { decreasedSpendAmount, maxGasFeeInDecimal } = result
    expect(decreasedSpendAmount.plus(maxGasFeeInDecimal)).toEqual(ether.balance)
    expect(await prepareAll([ether], { amount: decreasedSpendAmount.toFixed() })).toMatchObject({
      type: 'possible',
    })
    const tooMuch = ether.balance.minus(result.estimatedGasFeeInDecimal) // gas may become dearer
    expect((await prepareAll([ether], { amount: tooMuch.toFixed() })).type).toBe(result.type)
  })

  test('leaves no more decimals than it has', async () => {
    const result = await prepareAll([token('celo-alfajores', 'USDC')])
    if (result.type !== 'need-decrease-spend-amount-for-gas') throw new Error(result.type)
    expect(result.decreasedSpendAmount.decimalPlaces()).toBeLessThanOrEqual(6)
  })

  test.each([
    ['base-sepolia', 'ETH'],
    ['celo-alfajores', 'CELO'],
  ])(
    'on %s, can be the %s itself: what its fee leaves of it can be sent',
    async (networkId, symbol) => {
      const sendToken = token(networkId, symbol)
      const transfer = {
        fromWalletAddress: sender,
        toWalletAddress: receiver,
        sendToken,
        amount: BigInt(sendToken.balance.shiftedBy(sendToken.decimals).toFixed()),
        feeCurrencies: [sendToken],
      }
      const result = await (sendToken.address
        ? prepareERC20TransferTransaction({
            ...transfer,
            sendToken: { ...sendToken, address: sendToken.address },
          })
        : prepareSendNativeAssetTransaction(transfer))
      expect(result.type).toBe('need-decrease-spend-amount-for-gas')
    }
  )

  test('can be missing', async () => {
    const dust = token('base-sepolia', 'ETH', '0.000000001')
    expect(await prepareAll([dust])).toMatchObject({ type: 'not-enough-balance-for-gas' })
    // The node knows better than the balances that the app has in mind.
    const penniless = await prepareAll([token('base-sepolia', 'ETH', '5')], {
      amount: '1',
      from: privateKeyToAddress(generatePrivateKey()),
    })
    expect(penniless.type).toBe('not-enough-balance-for-gas')
    const ether = token('base-sepolia', 'ETH')
    const mistaken = token('base-sepolia', 'ETH', '5')
    const everything = await prepareSendNativeAssetTransaction({
      fromWalletAddress: sender,
      toWalletAddress: receiver,
      sendToken: mistaken,
      amount: parseUnits(ether.balance.toFixed(), 18),
      feeCurrencies: [mistaken],
    })
    expect(everything.type).toBe('not-enough-balance-for-gas')
  })

  test('is not looked for when more is to be sent than there is, or the payment would fail', async () => {
    const ether = token('base-sepolia', 'ETH')
    await expect(prepareAll([ether], { amount: '1000' })).rejects.toThrow(/greater than balance/)
    const to = token('base-sepolia', 'USDC').address as Hex
    const failing = { from: sender, to, data: '0xdeadbeef' } as const
    await expect(
      prepareTransactions({
        feeCurrencies: [ether],
        baseTransactions: [failing],
        origin: 'send',
      })
    ).rejects.toThrow(/revert/)
  })

  test('needs more gas than a quote says when it is not the native one', async () => {
    const quoted = { from: sender, to: receiver, value: 1n, gas: 30_000n }
    const gasFor = async (symbol: string) => {
      const feeCurrencies = [token('celo-alfajores', symbol)]
      const options = { feeCurrencies, baseTransactions: [quoted], origin: 'swap' as const }
      const prepared = await prepareTransactions(options)
      return prepared.type === 'possible' && prepared.transactions[0]!.gas
    }
    expect([await gasFor('CELO'), await gasFor('cUSD')]).toEqual([30_000n, 80_000n])
  })

  test('can be empty where the gas is paid for the user', async () => {
    const networkId = 'arbitrum-sepolia' as NetworkId
    const prepared = await prepareTransactions({
      feeCurrencies: [token(networkId, 'ETH', '0')],
      baseTransactions: [{ from: sender, to: receiver, value: 1n }],
      isGasSubsidized: true,
      origin: 'jumpstart-claim',
    })
    if (prepared.type !== 'possible') throw new Error(prepared.type)
    const client = publicClient[Network.Arbitrum]
    const before = await client.getBalance({ address: sender })
    const transactions = getSerializablePreparedTransactions(prepared.transactions)
    const sent = run(sendPreparedTransactions, transactions.map(withoutRecord), networkId, true)
    await waitForTransactionReceipt(client, { hash: (await sent).hashes[0] as Hex })
    expect(await client.getBalance({ address: sender })).toBe(before - 1n)
  })
})

test('payments made at once get nonces of their own', async () => {
  const networkId = 'op-sepolia' as NetworkId
  const paid = await Promise.all([1, 2, 3].map(() => pay(networkId, 'ETH')))
  expect(new Set(paid.map(({ record }) => record.transactionHash)).size).toBe(3)
  expect(paid.map(({ record }) => record.status)).toEqual(['Complete', 'Complete', 'Complete'])
})

test('what was told as lost holds no nonce, though a node turns up with it', async () => {
  const networkId = NetworkId['arbitrum-sepolia']
  const chain = services.chains[networkId]
  const wallet = await run(getChainWallet, networkConfig.evmChain[Network.Arbitrum])
  const nonce = await publicClient[Network.Arbitrum].getTransactionCount({ address: sender })
  chain.blockTime = 60_000 // until this test ends
  const fees = { gas: 60_000n, maxFeePerGas: 10n ** 10n, maxPriorityFeePerGas: 10n ** 9n }
  const bytes = await wallet.signTransaction({ to: receiver, value: 1n, ...fees, nonce } as never)
  const hash = keccak256(bytes)
  const signedAt = Date.now() - 11 * 60_000
  const details = { networkId, hash, from: sender, nonce, bytes, signedAt, rivals: [] }
  app.dispatch(transactionSigned({ ...details, isGasSubsidized: false }))
  app.dispatch(transactionEnded(hash, 'lost'))
  await sendRawTransaction(wallet, { serializedTransaction: bytes })

  const lowest = await run(findLowestNonce, wallet, networkId)
  expect(await run(findFreeNonce, networkId, lowest)).toBe(nonce)
  chain.blockTime = 50
  await chain.mine()
})

test('a node that lags behind does not make a payment take the place of the one before', async () => {
  const wallet = await run(getChainWallet, networkConfig.evmChain[Network.Base])
  const { request } = wallet
  let count: unknown
  const lagging = jest.spyOn(wallet, 'request').mockImplementation((async (args: never) => {
    const answer = await request(args)
    if ((args as { method: string }).method !== 'eth_getTransactionCount') return answer
    count ??= answer
    return count
  }) as never)
  const networkId = 'base-sepolia' as NetworkId
  // Two of them wait for their block when the next one is made, the third comes after both.
  const paid = await Promise.all([pay(networkId, 'ETH'), pay(networkId, 'ETH')])
  paid.push(await pay(networkId, 'ETH'))
  lagging.mockRestore()
  expect(new Set(paid.map(({ record }) => record.transactionHash)).size).toBe(3)
  expect(paid.map(({ record }) => record.status)).toEqual(['Complete', 'Complete', 'Complete'])
})

test.each<[string, { data?: Hex; thenPays?: bigint; isHalfSwap?: boolean }, string]>([
  ['fails on the chain', { data: '0xdeadbeef' }, 'Failed'],
  ['loses its place to another one', { thenPays: 2n }, 'Failed'],
  ['is sent again for a higher fee', { thenPays: 1n }, 'Complete'],
  ['is the first half of a swap between chains', { isHalfSwap: true }, 'Pending'],
])('a transaction that %s', async (_, { data, thenPays, isHalfSwap }, status) => {
  const network = Network.PolygonPoS
  const chain = services.chains['polygon-pos-amoy']
  const usdc = tokenList().find((each) => each.networkId === chain.networkId && each.address)!
  const wallet = await run(getChainWallet, networkConfig.evmChain[network])
  const nonce = await publicClient[network].getTransactionCount({ address: sender })
  const send = (value: bigint, price: bigint) => {
    const fees = { gas: 60_000n, maxFeePerGas: price, maxPriorityFeePerGas: price / 10n }
    const call = data ? { to: usdc.address, data } : { to: receiver, value }
    return sendTransaction(wallet, { ...call, ...fees, nonce } as never)
  }
  const requests = jest.spyOn(chain, 'request')
  chain.blockTime = 60_000 // until this test asks for a block

  const transactionHash = await send(1n, 10n ** 10n)
  const context = newTransactionContext('test', 'End')
  const { CrossChainSwapTransaction, Sent } = TokenTransactionTypeV2
  const amount = { value: '1', tokenId: usdc.tokenId }
  app.dispatch(
    addStandbyTransaction({
      context,
      networkId: chain.networkId as NetworkId,
      transactionHash,
      type: isHalfSwap ? CrossChainSwapTransaction : Sent,
      ...{ amount, inAmount: amount, outAmount: amount, address: receiver, metadata: {} },
    } as NewStandbyTransaction)
  )
  const record = () =>
    app.state().transactions.standbyTransactions.find((each) => each.context.id === context.id)!
  let isOver = false
  const end = run(getTransactionReceipt, record(), network).then(() => {
    isOver = true
  })
  const isLookedUp = () => requests.mock.calls.some(([method]) => /TransactionByHash/.test(method))
  while (!isLookedUp()) await pause(20)
  if (thenPays) await send(thenPays, 2n * 10n ** 10n)
  while (!isOver) {
    await chain.mine()
    await pause(100)
  }
  await end
  chain.blockTime = 50
  requests.mockRestore()
  expect(record()).toMatchObject({
    status,
    ...(isHalfSwap && { isSourceNetworkTxConfirmed: true }),
  })
})

test('all ETH can be sent on Base, where the bytes cost too, and the fee paid is what is missing', async () => {
  const networkId = 'base-sepolia' as NetworkId
  const balance = () => publicClient[Network.Base].getBalance({ address: sender })
  await services.chains['base-sepolia'].mine() // at the usual price
  await run(fetchTokenBalancesSaga)
  const ether = tokenList().find((token) => token.networkId === networkId && token.isNative)!
  const before = await balance()
  const everything = await prepareSendNativeAssetTransaction({
    fromWalletAddress: sender,
    toWalletAddress: receiver,
    sendToken: ether,
    amount: before,
    feeCurrencies: [ether],
  })
  if (everything.type !== 'need-decrease-spend-amount-for-gas') throw new Error(everything.type)
  const amount = everything.decreasedSpendAmount.toFixed()

  const { record, estimatedFeeAmount } = await pay(networkId, 'ETH', 'ETH', amount)
  expect(record.status).toBe('Complete')
  const fee = record.fees![0]!.amount.value
  expect(await balance()).toBe(before - parseUnits(amount, 18) - parseUnits(fee, 18))
  // The gas has become 18% dearer, which the estimate couldn't know.
  const surcharge = new BigNumber(`${(21_000n * BASE_FEE * 18n) / 100n}`).shiftedBy(-18)
  expect(estimatedFeeAmount!.plus(surcharge).div(fee).toNumber()).toBeCloseTo(1, 1)
})
