/*
 * Mints NFTs on the local chains and tells who has them from the chains' own `Transfer` logs. No
 * owner is stored here: the wallet's list replays a network's history, and the feed looks at one
 * transaction at a time, both through `transfersIn` and `describeNft`, so they agree. Minting
 * hands the contract a base address on this server, which makes a token's URI lead back to the
 * metadata route below. Creating the service also registers its feed describer, so the feed knows
 * NFTs from then on.
 */
import { readFileSync } from 'node:fs'
import path from 'node:path'
import { type Address, erc721Abi, isAddress, parseAbi, parseEventLogs, type RpcLog } from 'viem'
import { accountService } from '../api/account'
import { feedService } from '../api/feed'
import Collectible from '../contracts/artifacts/Collectible.json'
import { transact } from '../contracts/transact'
import { html } from '../html'
import { Refusal, Reply, type Request } from '../http'
import type { Service, World } from '../service'
import { networks } from '../tokens'
import {
  baseUriOf,
  type Collection,
  collections,
  describeNft,
  pictureOf,
  sunrise,
} from './collections'

const MINTER: Address = '0xa4700000000000000000000000000000000000a5'
const DAY = 24 * 60 * 60 * 1000

const mintAbi = parseAbi(['function mint(address to, string base)'])

/**
 * The first match is enough, as a network has one collection at most. It takes `unknown` because
 * the value may come straight from a request.
 */
const collectionOn = (networkId: unknown) =>
  collections.find((collection) => collection.networkId === networkId)

function transfersIn(logs: RpcLog[], { contractAddress }: Collection) {
  // ERC-20 transfers have the same event signature, but viem drops them for having fewer indexed
  // fields. The filter then removes other NFT contracts. Addresses are put in lower case so that
  // callers can compare them with `===`.
  return parseEventLogs({ abi: erc721Abi, eventName: 'Transfer', logs: logs as never })
    .filter(({ address }) => address.toLowerCase() === contractAddress)
    .map(({ args }) => ({
      from: args.from.toLowerCase(),
      to: args.to.toLowerCase(),
      id: args.tokenId,
    }))
}

function nftAt({ networkId, id = '' }: Request['params']) {
  const collection = collectionOn(networkId)
  // The pattern comes before `BigInt`, which would throw on text such as 'abc' and miss the 404.
  if (!collection || !/^\d+$/.test(id)) throw new Refusal(404, 'No such NFT.')
  return [collection, BigInt(id)] as const
}

/** An iPhone plays only what it can ask for in pieces. */
function videoReply(video: Buffer, range = '') {
  const headers = { 'content-type': 'video/mp4', 'accept-ranges': 'bytes' }
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(range) ?? []
  // `from` is a string, so '0' counts as given. Without a range, or with a form not matched above,
  // such as `bytes=-500`, the whole video goes out.
  if (!from) return new Reply(200, video, { ...headers, 'content-length': video.length })
  // A range includes its last byte and `subarray` does not, hence the 1: `bytes=0-1` is two bytes.
  // An end past the file is cut off, so the headers count the piece itself: of 1000 bytes,
  // `bytes=900-` gives 100 and says `bytes 900-999/1000`.
  const piece = video.subarray(Number(from), to ? Number(to) + 1 : undefined)
  return new Reply(206, piece, {
    ...headers,
    'content-length': piece.length,
    'content-range': `bytes ${from}-${Number(from) + piece.length - 1}/${video.length}`,
  })
}

/** Collections of NFTs: who owns them, what they show, and their transfers in the feeds. */
export function nftService({ chains, histories, use }: World) {
  const account = use(accountService)
  // Worked out when the service is created, so the reward dates count from the start and do not
  // move with each request.
  const inDays = (days: number) => new Date(Date.now() + days * DAY).toISOString()

  /** Gives the new NFT's id once it has arrived. */
  async function mint(collection: Collection, to: Address, origin: string) {
    const { logs } = await transact(chains[collection.networkId], {
      from: MINTER,
      to: collection.contractAddress,
      abi: mintAbi,
      functionName: 'mint',
      args: [to, baseUriOf(collection, origin)],
    })
    // The contract chooses the id, as the call passes none, and the `Transfer` log of the mint is
    // where it can be read.
    return transfersIn(logs, collection)[0]!.id
  }

  async function ownedBy(address: string, collection: Collection) {
    const transactions = await histories[collection.networkId].all()
    const transfers = transactions.flatMap(({ logs }) => transfersIn(logs, collection))
    // A later entry replaces an earlier one, so the last receiver is the owner. If 1 and 2 go to A
    // and 1 then goes to B, A is left with 2. This needs the history oldest first.
    const owners = new Map(transfers.map(({ id, to }) => [id, to]))
    return [...owners].filter(([, owner]) => owner === address.toLowerCase()).map(([id]) => id)
  }

  // `undefined` means that the transaction moved no NFT of this collection from or to the address.
  // The address is compared as it comes, so it has to be in lower case.
  use(feedService).describe(({ transaction, networkId, address, origin }) => {
    const collection = collectionOn(networkId)
    if (!collection) return undefined
    const transfers = transfersIn(transaction.logs, collection)
    const sent = transfers.filter(({ from }) => from === address)
    // Sending wins over receiving: a transfer to oneself matches both and is shown as sent.
    const own = sent.length > 0 ? sent : transfers.filter(({ to }) => to === address)
    if (own.length === 0) return undefined
    return {
      type: sent.length > 0 ? 'NFT_SENT' : 'NFT_RECEIVED',
      nfts: own.map(({ id }) => describeNft(collection, id, origin)),
    }
  })

  // `MINTER` is listed with each collection because it sends the mint on that network. Its balance
  // of 10n ** 20n wei is 100 coins.
  const service: Service = {
    contracts: collections.flatMap(({ networkId, contractAddress, name }) => [
      {
        networkId,
        address: contractAddress,
        contract: Collectible,
        storage: [
          ['name', name],
          ['symbol', name.toUpperCase()],
        ],
      },
      { networkId, address: MINTER, balance: 10n ** 20n },
    ]),
    gates: { show_nft_celebration: true, show_nft_reward: true },
    configs: {
      nft_celebration_config: {
        celebratedNft: { networkId: sunrise.networkId, contractAddress: sunrise.contractAddress },
        deepLink: 'zentavo://wallet/openScreen?screen=GoldEducation',
        rewardReminderDate: inDays(7),
        rewardExpirationDate: inDays(14),
      },
    },
    routes: {
      'GET /api/getNfts': async ({ query, origin }) => {
        const address = query.get('address') ?? ''
        // Mixed case has to carry a valid checksum to pass; all lower case passes without one.
        if (!isAddress(address)) throw new Refusal(400, 'That is no address.')
        const collection = collectionOn(query.get('networkId'))
        // A network without a collection is no error for a wallet, which just has no NFTs there.
        // The test route below refuses it instead.
        if (!collection) return { result: [] }
        const ids = await ownedBy(address, collection)
        return { result: ids.map((id) => describeNft(collection, id, origin)) }
      },
      'GET /nfts/:networkId/:id': ({ params, origin }) =>
        describeNft(...nftAt(params), origin).metadata,
      'GET /nfts/:networkId/:id/picture': ({ params }) =>
        new Reply(200, pictureOf(...nftAt(params)), { 'content-type': 'image/svg+xml' }),
      'GET /nfts/:networkId/:id/video': ({ params, headers }) => {
        const [{ video }] = nftAt(params)
        if (!video) throw new Refusal(404, 'This NFT has no video.')
        // Read from disk for each request, even when the range asks for a small piece.
        return videoReply(readFileSync(path.join(__dirname, video)), headers.range)
      },
      'POST /test/nfts': async ({ json, origin }) => {
        const { address, networkId } = json<{ address: string; networkId?: string }>()
        // A request that leaves out the network gets a Sunrise, the collection that is celebrated.
        const collection = collectionOn(networkId ?? sunrise.networkId)
        if (!isAddress(address)) throw new Refusal(400, 'That is no address.')
        if (!collection) throw new Refusal(400, `No NFTs on ${networkId}.`)
        const id = await mint(collection, address, origin)
        return { tokenId: String(id), message: `Sent ${collection.name} #${id}.` }
      },
    },
    section: {
      title: 'NFTs',
      body: () => html`
        <form action="/test/nfts">
          ${account.addressField()}
          <label>Collection <select name="networkId">${collections.map(
            ({ networkId, name, video }) =>
              html`<option value="${networkId}">${name} on ${networks[networkId].name}${video && ', with a video'}</option>`
          )}</select></label>
          <button>Send an NFT</button>
        </form>`,
    },
  }
  // `mint` is handed out beside the service, so other code can send an NFT without the HTTP route,
  // as the tests do.
  return { ...service, mint }
}
