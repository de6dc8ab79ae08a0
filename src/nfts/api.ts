import { request } from 'src/api/request'
import { ifValid, listOf, longText, name, shortText } from 'src/api/schemas'
import type { OwnedNft } from 'src/nfts/types'
import { getMultichainFeatures } from 'src/statsig'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

// Whoever makes an NFT writes its metadata: what is bad in it counts as absent.
const text = v.optional(v.fallback(longText, ''), '')
const attribute = v.object({
  trait_type: shortText,
  value: v.union([longText, v.number(), v.pipe(v.boolean(), v.transform(String))]),
})
// A picture may stand in its own address, which is too long to keep. It is found at the gateway all the
// same: then both the metadata's address and the raw one are empty.
const source = v.object({ raw: text, gateway: longText })

export const nftMetadata = v.object({
  name: v.optional(v.fallback(name, ''), ''),
  description: text,
  image: text,
  animation_url: ifValid(longText),
  attributes: ifValid(listOf(attribute, 'attribute')),
})

const nft = v.object({
  tokenId: shortText,
  contractAddress: shortText,
  metadata: ifValid(nftMetadata),
  media: v.optional(v.fallback(listOf(source, 'media'), []), []),
})

/** Fails as a whole when one network does: a part of the list would look like NFTs gone. */
export async function fetchNftsForSupportedNetworks(address: string): Promise<OwnedNft[]> {
  const lists = getMultichainFeatures().showNfts.map(async (networkId) => {
    const { result } = await request(networkConfig.getNftsByOwnerAddressUrl, {
      query: { address, networkId },
      headers: { 'Content-Type': 'application/json', Accept: 'application/json' },
      reply: v.object({ result: listOf(nft, 'NFT') }),
      failure: ({ status, body }) => `Unable to fetch NFTs for ${networkId}: ${status} ${body}`,
    })
    return result.map((one) => ({ ...one, networkId }))
  })
  return (await Promise.all(lists)).flat()
}
