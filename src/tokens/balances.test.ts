import { networkIds, tokenId, tokens } from 'services/tokens'
import { putUnlistedToken } from 'services/unlistedToken'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { publicClient } from 'src/chain/clients'
import { fetchCurrentRate, selectPreferredCurrency } from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { fetchPriceHistoryStart } from 'src/priceHistory/slice'
import { fetchImportedTokenBalances, withBalance } from 'src/tokens/balances'
import { fetchTokenBalancesSaga } from 'src/tokens/saga'
import { totalTokenBalanceSelector } from 'src/tokens/selectors'
import { fetchTokenBalances, importToken, setTokenBalances } from 'src/tokens/slice'
import { getSupportedNetworkIdsForTokenBalances } from 'src/tokens/supportedNetworks'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'
import { setAccount } from 'src/web3/actions'
import { getTokenId } from 'src/web3/getTokenId'
import type { NetworkId } from 'src/web3/networks'
import { control } from 'testing/control'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'
import { localToken } from 'testing/tokens'
import { until } from 'testing/until'
import type { Address } from 'viem'
import { generatePrivateKey, privateKeyToAddress } from 'viem/accounts'

let app: AppWithWallet

const post = (path: string, body: object) => control(app.services, path, body)
const state = () => app.state()

/** Resolves when this very refresh has ended: others may run beside it. */
const fetchBalances = () => app.run(fetchTokenBalancesSaga)

async function refresh() {
  app.dispatch(fetchTokenBalances({ showLoading: true }))
  await until(() => !state().tokens.loading)
}

const newAddress = () => privateKeyToAddress(generatePrivateKey()).toLowerCase() as Address

async function newWallet() {
  const address = newAddress()
  app.dispatch(setAccount(address))
  return address
}

const balanceOf = (id: string) => state().tokens.tokenBalances[id]?.balance
const total = () => totalTokenBalanceSelector(state(), getSupportedNetworkIdsForTokenBalances())

beforeAll(async () => {
  app = await startAppWithWallet({ funded: false, gates: { show_import_tokens_flow: true } })
  // The app refreshes once by itself, which must not be taken for the refresh of a test.
  await until(() => Object.keys(state().tokens.tokenBalances).length > 0)
})

test('money on every network counts, in the currency that the user chose', async () => {
  const address = await newWallet()
  await Promise.all(networkIds.map((networkId) => app.services.chains[networkId].fund(address)))
  app.dispatch(selectPreferredCurrency(LocalCurrencyCode.PHP)) // by mistake
  app.dispatch(selectPreferredCurrency(LocalCurrencyCode.EUR))
  expect(usdToLocalCurrencyRateSelector(state())).toBeNull()
  await until(() => usdToLocalCurrencyRateSelector(state()))
  await refresh()

  expect(tokens.map((token) => getTokenId(token.networkId as NetworkId, token.address))).toEqual(
    tokens.map(tokenId)
  )
  expect(Object.fromEntries(tokens.map((token) => [tokenId(token), token.gift]))).toMatchObject(
    Object.fromEntries(tokens.map((token) => [tokenId(token), balanceOf(tokenId(token))]))
  )
  const valueUsd = tokens.reduce((sum, { gift, priceUsd }) => sum + Number(gift) * priceUsd, 0)
  const rate = Number(usdToLocalCurrencyRateSelector(state()))
  expect(total()?.toNumber()).toBeCloseTo(valueUsd * rate, 6)
})

test.each([
  ['balances of one network', '/data/graphql'],
  ['tokens', '/data/tokensInfo'],
])('a refresh without the %s leaves all as it was, but shows no total', async (_, path) => {
  const address = await newWallet()
  await app.services.chains['base-sepolia'].fund(address)
  await refresh()
  const before = state().tokens.tokenBalances
  const about = path === '/data/graphql' ? address : ''
  await post('/next', { path, about, status: 503, body: { message: 'Try again later' } })
  await refresh()
  expect(state().tokens).toEqual({
    tokenBalances: before,
    loading: false,
    error: true,
    hasGaps: false,
  })
  expect(total()).toBeNull()
  await refresh()
  expect(total()?.gt(0)).toBe(true)
})

test.each([
  ['what it found', {}],
  ['its failure', { status: 503 }],
])('a refresh drops %s for a wallet that is no longer the one', async (_, answer) => {
  const rich = await newWallet()
  await app.services.chains['celo-alfajores'].fund(rich)
  await post('/next', { path: '/data/graphql', about: rich, ...answer })
  const before = state().tokens
  const late = fetchBalances()
  await newWallet()
  await late
  expect(state().tokens).toBe(before)
})

describe('a bad reply', () => {
  const networkId = 'celo-alfajores'
  const id = `${networkId}:native`
  const dollars = localToken('cUSD').tokenId
  let address: Address
  let listed: Record<string, object>
  let balances: { tokenId: string }[]

  beforeAll(async () => {
    address = await newWallet()
    await app.services.chains[networkId].fund(address)
    const data = `${app.services.urls.base}/data`
    listed = await (await fetch(`${data}/tokensInfo`)).json()
    const body = JSON.stringify({ query: 'userBalances', variables: { address, networkId } })
    const reply = await (await fetch(`${data}/graphql`, { method: 'POST', body })).json()
    balances = reply.data.userBalances.balances
  })

  const tokenList = (body: unknown) => ({ path: '/data/tokensInfo', body })
  const token = (fields: object, tokenId = id) =>
    tokenList({ ...listed, [tokenId]: { ...listed[tokenId], ...fields } })
  const balanceList = (list: unknown) => ({
    path: '/data/graphql',
    about: `"${address}","networkId":"celo_alfajores"`,
    body: { data: { userBalances: { balances: list } } },
  })
  const balance = (entry: unknown) =>
    balanceList(balances.map((good) => (good.tokenId === id ? entry : good)))

  test.each<[string, 'is dropped' | 'fails the refresh', () => object]>([
    ['a name that is an object', 'is dropped', () => token({ name: { en: 'Celo' } })],
    ['a name of 10 MB', 'is dropped', () => token({ name: 'a'.repeat(10_000_000) })],
    ['a symbol that is a number', 'is dropped', () => token({ symbol: 7 })],
    ['a token without its id', 'is dropped', () => token({ tokenId: undefined })],
    ['a token on the wrong network', 'is dropped', () => token({ networkId: 'op-sepolia' })],
    ["another token's address", 'is dropped', () => token({ address: newAddress() })],
    ["dollars as the network's own", 'is dropped', () => token({ isNative: true }, dollars)],
    ['a token that is null', 'is dropped', () => tokenList({ ...listed, [id]: null })],
    ['a price without end', 'is dropped', () => token({ priceUsd: '1e999999' })],
    ['decimals without end', 'is dropped', () => token({ decimals: 1e9 })],
    ['a price of the far future', 'is dropped', () => token({ priceFetchedAt: 9e15 })],
    ['a balance that is missing', 'is dropped', () => balance({ tokenId: id })],
    ['a balance of letters', 'is dropped', () => balance({ tokenId: id, balance: 'abc' })],
    ['a balance below zero', 'is dropped', () => balance({ tokenId: id, balance: '-5' })],
    ['a balance without end', 'is dropped', () => balance({ tokenId: id, balance: '1e999999' })],
    ['a balance of no token', 'is dropped', () => balance({ balance: '5' })],
    ['[] for the tokens', 'fails the refresh', () => tokenList([])],
    ['{} for the tokens', 'fails the refresh', () => tokenList({})],
    ['a message for the tokens', 'fails the refresh', () => tokenList({ message: 'Sorry' })],
    ['a page for the tokens', 'fails the refresh', () => tokenList('<html>Log in</html>')],
    ['null for the balances', 'fails the refresh', () => balanceList(null)],
    ['[null] for the balances', 'fails the refresh', () => balanceList([null])],
  ])('%s %s, and what was known stays', async (_, outcome, reply) => {
    const holdings = () =>
      Object.values(state().tokens.tokenBalances).map(
        ({ tokenId, networkId, name, symbol, decimals, balance, priceUsd }) =>
          [tokenId, networkId, name, symbol, decimals, balance, priceUsd].join().slice(0, 200)
      )
    await refresh()
    const before = holdings()
    expect(balanceOf(id)).toBe('20')
    const warned = jest.spyOn(console, 'warn').mockClear()

    await post('/next', reply())
    await refresh()
    expect(holdings()).toEqual(before)
    expect(state().tokens.error).toBe(outcome === 'fails the refresh')
    if (outcome === 'is dropped') expect(warned.mock.calls.join()).toContain('Dropped 1 of')
  })

  test.each([
    ['a token that is null', () => tokenList({ ...listed, [id]: null })],
    ['a token without decimals', () => token({ decimals: undefined })],
    ['a balance of letters', () => balance({ tokenId: id, balance: 'abc' })],
  ])('where nothing was known, %s leaves a gap in the total', async (_, reply) => {
    app.dispatch(setTokenBalances({}))
    await post('/next', reply())
    await refresh()
    expect(state().tokens).toMatchObject({ error: false, hasGaps: true })
    await refresh()
    expect(state().tokens.hasGaps).toBe(false)
  })

  test('a link that is no web address costs the token only that link', async () => {
    await post('/next', token({ infoUrl: 'javascript:alert(1)', priceUsd: '7' }))
    await refresh()
    expect(state().tokens.tokenBalances[id]).toMatchObject({ infoUrl: undefined, priceUsd: '7' })
  })
})

describe('refreshes that overlap', () => {
  const fetch = jest.spyOn(globalThis, 'fetch')
  const requests = (text: string) =>
    fetch.mock.calls
      .filter(([url]) => String(url).includes('/data/')) // error reports name requests, too
      .filter((call) => JSON.stringify(call).includes(text)).length
  beforeEach(() => fetch.mockClear())
  afterAll(() => fetch.mockRestore())

  test.each([
    ['old balances', { body: { data: { userBalances: { balances: [] } } } }],
    ['a failure', { status: 503 }],
  ])('a slow one that ends with %s leaves what a later one has found', async (_, answer) => {
    const address = await newWallet()
    await Promise.all(networkIds.map((networkId) => app.services.chains[networkId].fund(address)))
    await post('/next', { path: '/data/graphql', delay: 300, ...answer })
    const slow = fetchBalances()
    await until(() => requests('FetchUserBalances'))
    await refresh()
    const found = state().tokens
    expect(total()?.gt(0)).toBe(true)
    await slow
    expect(state().tokens).toBe(found)
  })

  test('one serves all who ask before it reads the balances', async () => {
    await newWallet()
    app.dispatch(fetchTokenBalances({ showLoading: false }))
    await refresh()
    expect(requests('/tokensInfo')).toBe(1)
    expect(requests('FetchUserBalances')).toBe(networkIds.length)
  })
})

test('analytics learns when a wallet gets its first money and when it has lost it all', async () => {
  const track = jest.spyOn(AppAnalytics, 'track')
  const crossings = () =>
    track.mock.calls.map(([name]) => name).filter((name) => /funded|liquidated/.test(name))
  const networkId = 'ethereum-sepolia'
  const usdc = tokens.find((token) => token.networkId === networkId && token.symbol === 'USDC')!
  const address = await newWallet()
  await refresh()
  track.mockClear()
  await app.services.chains[networkId].fund(address, [{ token: usdc, amount: '5' }])
  await refresh()
  await refresh()
  expect(crossings()).toEqual(['account_funded'])

  await newWallet()
  await refresh()
  expect(crossings()).toEqual(['account_funded', 'account_liquidated'])
})

describe('a token that the user added', () => {
  const networkId = 'op-sepolia'
  const id = `${networkId}:0x0dd0000000000000000000000000000000000dd0`

  const importOddToken = (address: Address) =>
    app.dispatch(
      importToken({
        tokenId: id,
        networkId: networkId as never,
        address,
        symbol: 'ODD',
        name: 'Odd coin',
        decimals: 6,
        balance: '0',
      })
    )

  test('stays when it came while a refresh ran, and gets its balance from the chain', async () => {
    const wallet = await newWallet()
    const address = await putUnlistedToken(app.services.chains[networkId], wallet, {
      amount: '12.5',
    })
    await post('/next', { path: '/data/tokensInfo', delay: 100 })
    const refreshed = refresh()
    importOddToken(address)
    await refreshed
    expect(balanceOf(id)).toBe('0')

    await refresh()
    expect(state().tokens.tokenBalances[id]).toMatchObject({
      balance: '12.5',
      isManuallyImported: true,
    })
    // The token keeps its place, so that rows of the same value don't change theirs.
    expect(Object.keys(state().tokens.tokenBalances).at(-1)).toBe(id)
  })

  test('keeps its last balance while its chain gives no answer', async () => {
    const wallet = await newWallet()
    const address = await putUnlistedToken(app.services.chains[networkId], wallet, { amount: '7' })
    importOddToken(address)
    await refresh()
    expect(balanceOf(id)).toBe('7')
    await app.services.chains[networkId].request('anvil_setCode', [address, '0x'])
    await refresh()
    expect(balanceOf(id)).toBe('7')
    expect(state().tokens.error).toBe(false)
  })

  test('holds up the other balances no longer than any request may take', async () => {
    const silentNode = jest
      .spyOn(publicClient.optimism, 'readContract')
      .mockReturnValue(new Promise(() => {}))
    const token = { tokenId: id, networkId, address: newAddress(), decimals: 6 }
    const timers = jest.spyOn(globalThis, 'setTimeout')
    const found = fetchImportedTokenBalances(newAddress(), [token as never], {})
    const [timeIsUp] = timers.mock.calls.find(([, duration]) => duration === 15_000)!
    timers.mockRestore()
    silentNode.mockRestore()
    timeIsUp()
    expect(await found).toEqual({})
  })
})

test('units of unknown size are no amount', () => {
  const listed = { tokenId: 'celo-alfajores:0x1', networkId: 'celo-alfajores' as never }
  const unknown = { symbol: '', name: '', balance: null }
  expect(withBalance(listed, '5')).toMatchObject(unknown)
  expect(
    withBalance({ ...listed, symbol: null, name: null, decimals: null } as never, '5')
  ).toMatchObject(unknown)
})

test('a price history that cannot be had leaves the one before', async () => {
  const id = 'celo-alfajores:native'
  const ask = async () => {
    const range = { startTimestamp: Date.now() - ONE_DAY_IN_MILLIS, endTimestamp: Date.now() }
    app.dispatch(fetchPriceHistoryStart({ tokenId: id, ...range }))
    await until(() => state().priceHistory[id]!.status !== 'loading')
    return state().priceHistory[id]!
  }
  const { status, prices } = await ask()
  expect([status, prices?.length]).toEqual(['success', 25])
  await post('/next', {
    path: `/data/tokensInfo/${id}/priceHistory`,
    status: 500,
    body: { error: 1 },
  })
  expect(await ask()).toEqual({ status: 'error', prices })
})

test.each(['0', '-1', 'soon', null, {}, 'Infinity', '1e999999'])(
  '%p is no exchange rate',
  async (rate) => {
    await until(() => !state().localCurrency.isLoading)
    const known = state().localCurrency.usdToLocalRate
    await post('/next', {
      path: '/data/graphql',
      about: 'currencyConversion',
      body: { data: { currencyConversion: { rate } } },
    })
    app.dispatch(fetchCurrentRate())
    await until(() => !state().localCurrency.isLoading)
    expect(state().localCurrency).toMatchObject({ error: true, usdToLocalRate: known })
  }
)
