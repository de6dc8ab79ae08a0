/** @jest-environment node */
import {
  type Address,
  createWalletClient,
  erc20Abi,
  formatEther,
  http,
  maxUint256,
  parseEther,
  publicActions,
} from 'viem'
import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts'
import { celoAlfajores } from 'viem/chains'
import { signerOf } from './api/auth'
import { type Services, startServices } from './start'
import { celo, networkIds, type Token, tokenId, tokens } from './tokens'

/**
 * A gift of '0' is expected to leave no transaction, so the lengths of feeds are compared with
 * this list and not with all tokens.
 */
const givenTokens = tokens.filter(({ gift }) => gift !== '0')

let services: Services
beforeAll(async () => {
  // All tests share this one world, which is why each makes wallets of its own. Port 0 takes any
  // free port, short blocks keep the waits small, and without a folder nothing is written.
  services = await startServices({ port: 0, blockTime: 50 })
})
afterAll(() => services.stop())

const newWallet = () => privateKeyToAccount(generatePrivateKey())
type Wallet = ReturnType<typeof newWallet>

/**
 * Builds the header that registration expects: the scheme, the address in lower case, a colon and
 * the signature. The chain id is part of the signed domain, so a signature holds for one chain
 * only.
 */
async function authorization(wallet: Wallet) {
  const signature = await wallet.signTypedData({
    domain: { name: 'Zentavo', version: '1', chainId: 44787 },
    types: { Message: [{ name: 'content', type: 'string' }] },
    primaryType: 'Message',
    message: { content: 'zentavo auth message' },
  })
  return `Zentavo ${wallet.address.toLowerCase()}:${signature}`
}

const register = (wallet: Wallet, header: string) =>
  fetch(`${services.urls.api}/setRegistrationProperties`, {
    method: 'POST',
    headers: { authorization: header, 'content-type': 'application/json' },
    body: JSON.stringify({ address: wallet.address }),
  })

const post = async (url: string, body: object) => {
  const response = await fetch(url, { method: 'POST', body: JSON.stringify(body) })
  return response.json()
}

/**
 * Asks for all networks in one request. The cursor parameter is left out when it is empty, which
 * gives the first page.
 */
const getFeed = async (wallet: Wallet, after = '') => {
  const query = networkIds.map((id) => `networkIds[]=${id}`).join('&')
  const url = `${services.urls.api}/getWalletTransactions?${query}&includeTypes[]=RECEIVED&includeTypes[]=SENT&includeTypes[]=APPROVAL&address=${wallet.address}&localCurrencyCode=EUR${after && `&afterCursor=${after}`}`
  return (await fetch(url)).json()
}

test('a newly registered wallet gets money everywhere, once, and both feeds report it', async () => {
  const wallet = newWallet()
  const header = await authorization(wallet)
  expect((await register(wallet, header)).status).toBe(200)
  // The repeated call must succeed too, yet give nothing more: the balances below have to equal
  // exactly one gift.
  expect((await register(wallet, header)).status).toBe(200)

  const found: Record<string, string> = {}
  const hashes: string[] = []
  for (const networkId of networkIds) {
    // The GraphQL side takes network ids with underscores, such as `celo_alfajores`.
    const variables = { address: wallet.address, networkId: networkId.replaceAll('-', '_') }
    const { data } = await post(`${services.urls.data}/graphql`, {
      query: 'query FetchUserBalances { userBalances { balances { tokenId } } }',
      variables,
    })
    for (const { tokenId, balance } of data.userBalances.balances) {
      // Token ids begin with their network, so the balances of all networks fit in one record
      // without a clash.
      found[tokenId] = balance
    }
    const feed = await post(`${services.urls.data}/graphql`, {
      query: 'query UserTransactions { tokenTransactionsV3 { transactions { type } } }',
      variables: { ...variables, localCurrencyCode: 'USD' },
    })
    const { transactions, pageInfo } = feed.data.tokenTransactionsV3
    expect(pageInfo).toMatchObject({ hasNextPage: false, hasPreviousPage: false })
    hashes.push(...transactions.map((item: { transactionHash: string }) => item.transactionHash))
  }
  // Tokens without a gift are expected as well, with a balance of 0. Balances are in smallest
  // units, and this formatting writes plain digits where a large number might turn into exponent
  // form: a gift of 20 at 18 decimals becomes 20 followed by 18 zeros.
  const gifts = tokens.map((token) => [
    tokenId(token),
    (Number(token.gift) * 10 ** token.decimals).toLocaleString('fullwide', { useGrouping: false }),
  ])
  expect(found).toEqual(Object.fromEntries(gifts))

  const { transactions } = await getFeed(wallet)
  expect(transactions).toHaveLength(givenTokens.length)
  // Sets are compared because the GraphQL hashes were gathered network by network, while the other
  // feed mixes the networks in an order of its own.
  expect(new Set(hashes)).toEqual(
    new Set(transactions.map((item: { transactionHash: string }) => item.transactionHash))
  )
  // The local amount follows from the rate: 20 × 0.46 = 9.2 euros.
  expect(transactions).toContainEqual(
    expect.objectContaining({
      type: 'RECEIVED',
      status: 'Complete',
      networkId: 'celo-alfajores',
      fees: [],
      amount: {
        value: '20',
        tokenId: 'celo-alfajores:native',
        localAmount: { value: '9.2', currencyCode: 'EUR', exchangeRate: '0.46' },
      },
    })
  )
})

test('the feed tells what a wallet did, and what it paid for the gas', async () => {
  const account = newWallet()
  const [cUSD, USDC] = ['cUSD', 'USDC'].map((symbol) => {
    const token = tokens.find((token) => token.symbol === symbol)!
    return { ...token, address: token.address! }
  }) as [Token & { address: Address }, Token & { address: Address }]
  const chain = services.chains['celo-alfajores']
  // The 3 CELO are sent away in full below, which can only work while gas is paid in other tokens.
  await chain.fund(account.address, [
    { token: celo, amount: '3' },
    { token: cUSD, amount: '10' },
    { token: USDC, amount: '10' },
  ])
  const wallet = createWalletClient({
    account,
    chain: celoAlfajores,
    transport: http(services.urls.rpc['celo-alfajores']),
  }).extend(publicActions)
  const shop = '0x00000000000000000000000000000000000051ab'
  const abi = erc20Abi
  const send = async (request: object) => {
    // A given gas limit spares the estimate, which would throw for the transfer that is meant to
    // revert and keep it from being sent.
    const hash = await wallet.writeContract({ abi, gas: 100_000n, ...request } as never)
    // Mining after each send fixes the order of the transactions that the feed is checked against.
    await chain.mine()
    return hash
  }
  // The fee currency is named by the adapter's address, but the feed has to report the fee under
  // the id of USDC itself.
  const sent = await send({
    address: cUSD.address,
    functionName: 'transfer',
    args: [shop, parseEther('2.5')],
    feeCurrency: USDC.feeCurrencyAdapterAddress,
  })
  // The largest possible allowance counts as unlimited, for which the feed is expected to give
  // null as the approved amount.
  const approved = await send({
    address: USDC.address,
    functionName: 'approve',
    args: [shop, maxUint256],
    feeCurrency: cUSD.address,
  })
  // CELO is moved through its token contract here, yet the feed must show it under the native id.
  const nativeSent = await send({
    address: celo.address,
    functionName: 'transfer',
    args: [shop, parseEther('3')],
    feeCurrency: cUSD.address,
  })
  // Zero is left only if the gas was charged in cUSD and not in CELO.
  expect(await wallet.getBalance({ address: account.address })).toBe(0n)
  // 11 is more than the 10 cUSD the wallet was given, so the transfer reverts but is still mined
  // and must be listed as failed.
  const failed = await send({
    address: cUSD.address,
    functionName: 'transfer',
    args: [shop, parseEther('11')],
    feeCurrency: cUSD.address,
  })

  const { gasUsed, effectiveGasPrice } = await wallet.getTransactionReceipt({ hash: sent })
  const { transactions } = await getFeed(account)
  // Newest comes first, so the slice leaves out the funding transactions, which are older.
  expect(transactions.slice(0, 4)).toMatchObject([
    { type: 'SENT', transactionHash: failed, status: 'Failed', amount: { value: '-11' } },
    {
      type: 'SENT',
      transactionHash: nativeSent,
      address: shop,
      amount: { value: '-3', tokenId: 'celo-alfajores:native' },
    },
    {
      type: 'APPROVAL',
      transactionHash: approved,
      tokenId: tokenId(USDC),
      approvedAmount: null,
      fees: [{ type: 'SECURITY_FEE', amount: { tokenId: tokenId(cUSD) } }],
    },
    {
      type: 'SENT',
      transactionHash: sent,
      status: 'Complete',
      address: shop,
      amount: { value: '-2.5', tokenId: tokenId(cUSD), tokenAddress: cUSD.address },
      fees: [
        {
          type: 'SECURITY_FEE',
          amount: { value: formatEther(gasUsed * effectiveGasPrice), tokenId: tokenId(USDC) },
        },
      ],
    },
  ])
})

test('an authorization that its address did not sign is refused', async () => {
  const [wallet, other] = [newWallet(), newWallet()]
  // A valid signature of one wallet under the address of another: the signer recovered from it
  // doesn't match the address that is claimed.
  const stolen = (await authorization(other)).replace(
    other.address.toLowerCase(),
    wallet.address.toLowerCase()
  )
  expect((await register(wallet, stolen)).status).toBe(401)
  expect((await register(wallet, '')).status).toBe(401)

  const account = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
  const signature =
    '0x7b244122ab8d5651050f4857badb0957b013a60c9f7f549eafd57561313196e92c276e20572bf91ca1a555a77adbd2dd1cab7f41ffdf20fe4a1b10d1f4eaf2cd1c'
  // The same signature is checked against two chain ids. It was made for 42220, so under 44787 it
  // gives no signer.
  expect(await signerOf(`Zentavo ${account}:${signature}`, 42220)).toBe(account)
  expect(await signerOf(`Zentavo ${account}:${signature}`, 44787)).toBeUndefined()
})

test('the feed pages through a long history without gaps', async () => {
  const wallet = newWallet()
  // Enough entries to fill more than two pages of the feed, so that a first, a middle and a last
  // page are all seen.
  const gifts = Array.from({ length: 45 }, () => ({ token: celo, amount: '0.01' }))
  const sent = await services.chains['celo-alfajores'].fund(wallet.address, gifts)

  const hashes: string[] = []
  let cursor = ''
  const pages = []
  do {
    const { transactions, pageInfo } = await getFeed(wallet, cursor)
    hashes.push(...transactions.map((item: { transactionHash: string }) => item.transactionHash))
    pages.push([pageInfo.hasPreviousPage, pageInfo.hasNextPage])
    // The end cursor is followed only while another page is announced; an empty one ends the loop.
    cursor = pageInfo.hasNextPage ? pageInfo.endCursor : ''
  } while (cursor)
  expect(pages).toEqual([
    [false, true],
    [true, true],
    [true, false],
  ])
  // Both lists are sorted and keep duplicates, so an entry that is lost or repeated where two
  // pages meet fails the test.
  expect(hashes.sort()).toEqual([...sent].sort())
})

test('a reset takes back money, registrations and wishes for answers', async () => {
  const wallet = newWallet()
  await register(wallet, await authorization(wallet))
  const chain = services.chains['celo-alfajores']
  // Asks that the next call to this path answer 503. The call is not made before the reset, so the
  // 200 below shows that the wish was dropped. The catch lets an answer pass that `post` can't
  // parse as JSON.
  await post(`${services.urls.test}/next`, { path: '/data/tokensInfo', status: 503 }).catch(
    () => {}
  )
  await services.reset()
  expect(await chain.request('eth_getBalance', [wallet.address, 'latest'])).toBe('0x0')
  expect((await fetch(`${services.urls.data}/tokensInfo`)).status).toBe(200)
  expect((await getFeed(wallet)).transactions).toEqual([])

  // The same wallet must count as new again: had its earlier registration survived, it would get
  // no second gift.
  await register(wallet, await authorization(wallet))
  expect(BigInt(await chain.request('eth_getBalance', [wallet.address, 'latest']))).toBe(
    parseEther('20')
  )
  expect((await getFeed(wallet)).transactions).toHaveLength(givenTokens.length)
})
