import { request } from 'src/api/request'
import { LOCAL_PAGES_ORIGIN } from 'src/config'
import type { AssetType } from 'src/jumpstart/types'
import { nftMetadata } from 'src/nfts/api'
import { isAllowedOrigin } from 'src/utils/webAddress'
import { networkConfig } from 'src/web3/networkConfig'
import type { NetworkId } from 'src/web3/networks'

/** In ms. The service answers when the claim is mined. */
const CLAIM_TIMEOUT = 60_000

interface Claim {
  index: number
  beneficiary: string
  signature: string
  sendTo: string
  assetType: AssetType
  networkId: NetworkId
}

/** Has one deposit paid out. The service pays the gas, so a new wallet needs none. */
export const claimReward = ({
  index,
  beneficiary,
  signature,
  sendTo,
  assetType,
  networkId,
}: Claim) =>
  request(networkConfig.walletJumpstartUrl, {
    method: 'POST',
    query: { index, beneficiary, signature, sendTo, assetType, networkId },
    timeout: CLAIM_TIMEOUT,
    failure: ({ status, statusText }) =>
      `Failure response claiming wallet jumpstart reward. ${status}  ${statusText}`,
  })

/** A stranger's contract names the address, which must not lead into the user's own network. */
export async function fetchNftMetadata(tokenUri: string) {
  const allowed = ['https://*', ...(LOCAL_PAGES_ORIGIN ? [LOCAL_PAGES_ORIGIN] : [])]
  if (!isAllowedOrigin(tokenUri, allowed)) throw new Error("The NFT's address is not https")
  return request(tokenUri, { reply: nftMetadata })
}
