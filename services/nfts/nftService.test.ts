/** @jest-environment node */
import { type Address, createPublicClient, custom, erc721Abi } from 'viem'
import { ESCROW } from '../api/claimLinks'
import { transact } from '../contracts/transact'
import { type Services, startServices } from '../start'
import { sunrise } from './collections'
import { nftService } from './nftService'

const { networkId, contractAddress } = sunrise
/**
 * Addresses of digits alone look the same in lower case and with a checksum, so they can be
 * compared as they are.
 */
const [OWNER, HELPER, OTHER] = ['1', '2', '3'].map((digit) => `0x${digit.repeat(40)}`) as [
  Address,
  Address,
  Address,
]

let services: Services
beforeAll(async () => {
  // Port 0 takes any free port, which is why the tests read their addresses from `services.urls`.
  services = await startServices({ port: 0, blockTime: 20 })
  // All three send transactions below, so each needs funds first.
  for (const address of [OWNER, HELPER, OTHER]) await services.chains[networkId].fund(address)
})
afterAll(() => services.stop())

const mint = () => services.use(nftService).mint(sunrise, OWNER, services.urls.base)
const send = (from: Address, functionName: string, ...args: unknown[]) =>
  transact(services.chains[networkId], {
    from,
    to: contractAddress,
    abi: erc721Abi,
    functionName,
    args,
  } as never)
const get = async (url: string) => (await fetch(url)).json()

test('an NFT moves for its owner and whom they allow, and never safely into a contract that ignores it', async () => {
  const id = await mint()
  // Tried four times: refused, allowed by `approve`, refused again, then allowed by
  // `setApprovalForAll`.
  const take = () => send(HELPER, 'transferFrom', OWNER, OTHER, id)
  await expect(take()).rejects.toThrow('Not allowed')
  await send(OWNER, 'approve', HELPER, id)
  await take()
  // Brings the NFT back to its owner. The approval was for one move, so the helper is refused
  // afterwards.
  await send(OTHER, 'safeTransferFrom', OTHER, OWNER, id)
  await expect(take()).rejects.toThrow('Not allowed')

  // The revert leaves the NFT with the owner, which the last `take` depends on.
  await expect(send(OWNER, 'safeTransferFrom', OWNER, ESCROW, id)).rejects.toThrow('revert')
  await send(OWNER, 'setApprovalForAll', HELPER, true)
  await take()
})

test('list, feed and contract tell the same of an NFT that came and went', async () => {
  const { api } = services.urls
  const id = await mint()
  await send(OWNER, 'transferFrom', OWNER, HELPER, id)

  const owned = async (address: string) =>
    (await get(`${api}/getNfts?address=${address}&networkId=${networkId}`)).result
  const [nft] = await owned(HELPER)
  expect(await owned(OWNER)).toEqual([])
  const kinds = 'includeTypes[]=NFT_SENT&includeTypes[]=NFT_RECEIVED'
  const feed = await get(
    `${api}/getWalletTransactions?address=${OWNER}&networkIds[]=${networkId}&${kinds}`
  )
  // The newest come first. Just two are compared, because the owner's transfers from the test
  // above are on the same chain.
  expect(feed.transactions.slice(0, 2)).toMatchObject([
    { type: 'NFT_SENT', nfts: [nft] },
    { type: 'NFT_RECEIVED', nfts: [nft] },
  ])

  const chain = services.chains[networkId]
  // Calls the chain directly instead of through the RPC service.
  const tokenUri = await createPublicClient({
    transport: custom({ request: ({ method, params }) => chain.request(method, params) }),
  }).readContract({
    address: contractAddress,
    abi: erc721Abi,
    functionName: 'tokenURI',
    args: [id],
  })
  // The contract was given the base address at minting, so its `tokenURI` can be fetched from the
  // running services.
  expect(await get(tokenUri)).toEqual(nft.metadata)
})
