/*
 * Runs a small NFT collection on one network: it declares the contract and a funded minter, lists
 * what an address owns and draws the pictures. Ownership is read from the chain at each request
 * and not stored here, so a newly minted NFT shows up in the next listing. The form in `section`
 * posts to the minting route, which sends the transaction and mines it before it answers.
 */
import { type Address, encodeFunctionData, type Hex, isAddress, parseAbi } from 'viem'
import Collectible from '../contracts/artifacts/Collectible.json'
import { html } from '../html'
import { Refusal, Reply } from '../http'
import type { Service, World } from '../service'
import { accountService } from './account'

const networkId = 'celo-alfajores'
const contractAddress: Address = '0xa4700000000000000000000000000000000000a4'
/**
 * Sends the mint transactions and so needs the balance that `contracts` gives it: 10^20 units,
 * which is 100 CELO.
 */
const MINTER: Address = '0xa4700000000000000000000000000000000000a5'
const DAY = 24 * 60 * 60 * 1000

const abi = parseAbi([
  'function mint(address to)',
  'function totalSupply() view returns (uint256)',
  'function ownerOf(uint256 id) view returns (address)',
])

/**
 * Each name is both the trait's value and the fill of the picture, so it has to be a colour that
 * SVG knows. The ids go round the list: 1 is Coral, 4 is Gold and 5 is Coral again.
 */
const skies = ['Gold', 'Coral', 'Skyblue', 'Plum']
const skyOf = (id: number) => skies[id % skies.length]!

const picture = (id: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600" viewBox="0 0 60 60"><rect width="60" height="60" fill="${skyOf(id)}"/><circle cx="30" cy="32" r="11" fill="#fff"/><path d="M0 42Q15 30 30 40T60 36V60H0Z" fill="#137211"/></svg>`

function describeNft(id: number, origin: string) {
  const image = `${origin}/nfts/${id}`
  return {
    tokenId: String(id),
    contractAddress,
    metadata: {
      name: `Sunrise #${id}`,
      description: 'A morning over the hills, for an early friend.',
      image,
      attributes: [{ trait_type: 'Sky', value: skyOf(id) }],
    },
    media: [{ raw: image, gateway: image }],
  }
}

/** A collection on Celo, whose first NFT in a wallet is celebrated and brings a reward. */
export function nftService({ chains, use }: World): Service {
  const chain = chains[networkId]
  const account = use(accountService)
  // Reads the returned 32-byte word as a number. That suits `totalSupply` and also `ownerOf`, as
  // an address is padded with zeros on the left.
  const read = async (data: Hex) =>
    BigInt(await chain.request<Hex>('eth_call', [{ to: contractAddress, data }, 'latest']))
  // Runs while the service is being built, so the reward's dates count from then and not from a
  // request.
  const inDays = (days: number) => new Date(Date.now() + days * DAY).toISOString()

  return {
    contracts: [
      { networkId, address: contractAddress, contract: Collectible },
      { networkId, address: MINTER, balance: 10n ** 20n },
    ],
    gates: { show_nft_celebration: true, show_nft_reward: true },
    configs: {
      nft_celebration_config: {
        celebratedNft: { networkId, contractAddress },
        deepLink: 'zentavo://wallet/openScreen?screen=GoldEducation',
        rewardReminderDate: inDays(7),
        rewardExpirationDate: inDays(14),
      },
    },
    routes: {
      'GET /api/getNfts': async ({ query, origin }) => {
        const address = query.get('address') ?? ''
        if (!isAddress(address)) throw new Refusal(400, 'That is no address.')
        if (query.get('networkId') !== networkId) return { result: [] }
        const result = []
        const supply = await read(encodeFunctionData({ abi, functionName: 'totalSupply' }))
        // Takes the ids to run from 1 up to the supply. Each owner is asked for in turn, which
        // keeps the result in the order of the ids but costs one call for each NFT.
        for (let id = 1n; id <= supply; id++) {
          const owner = await read(encodeFunctionData({ abi, functionName: 'ownerOf', args: [id] }))
          // Compared as numbers, so upper and lower case in the address make no difference.
          if (owner === BigInt(address)) result.push(describeNft(Number(id), origin))
        }
        return { result }
      },
      'GET /nfts/:id': ({ params }) =>
        new Reply(200, picture(Number(params.id)), { 'content-type': 'image/svg+xml' }),
      'POST /test/nfts': async ({ json }) => {
        const { address } = json<{ address: string }>()
        if (!isAddress(address)) throw new Refusal(400, 'That is no address.')
        const data = encodeFunctionData({ abi, functionName: 'mint', args: [address] })
        await chain.request('eth_sendTransaction', [{ from: MINTER, to: contractAddress, data }])
        // Without this the answer could come before the transaction is in a block.
        await chain.mine()
        return { message: 'Sent. The wallet finds it at its next start.' }
      },
    },
    section: {
      title: 'NFTs',
      body: () =>
        html`<form action="/test/nfts">${account.addressField()}<button>Send an NFT</button></form>`,
    },
  }
}
