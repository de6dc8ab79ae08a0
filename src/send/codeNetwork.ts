import { ErrorMessages } from 'src/alert/ErrorMessages'
import { getSupportedNetworkIdsForSend } from 'src/tokens/supportedNetworks'
import { walletConnectChainIdToNetworkId } from 'src/web3/networkConfig'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import { NetworkId } from 'src/web3/networks'

/** What codes put before an address to name its network, in lower case: first as EIP-3770 has it. */
const SHORT_NAMES: Record<NetworkId, string[]> = {
  'celo-mainnet': ['celo'],
  'celo-alfajores': ['alfa'],
  'ethereum-mainnet': ['eth'],
  'ethereum-sepolia': ['sep'],
  'arbitrum-one': ['arb1', 'arbitrum'],
  'arbitrum-sepolia': ['arb-sep'],
  'op-mainnet': ['oeth', 'optimism'],
  'op-sepolia': ['opsep'],
  'polygon-pos-mainnet': ['pol', 'polygon', 'matic'],
  'polygon-pos-amoy': ['polygonamoy'],
  'base-mainnet': ['base'],
  'base-sepolia': ['basesep'],
}

/** Why a code, a link or a text pays nobody, where the payer can do something about it. */
export class PaymentRefusal extends Error {
  constructor(
    readonly reason: ErrorMessages.NETWORK_NOT_OFFERED | ErrorMessages.ADDRESS_ALONE,
    readonly values?: { network: string }
  ) {
    super(reason)
    this.name = 'PaymentRefusal'
  }
}

/**
 * The network that a code names. Throws when the wallet can't send there.
 * @param name a short name, or "eip155:" and the chain's id.
 */
export function readCodeNetwork(name: string): NetworkId {
  const key = name.toLowerCase()
  const networkId =
    walletConnectChainIdToNetworkId[key] ??
    Object.values(NetworkId).find((id) => SHORT_NAMES[id].includes(key))
  if (networkId && getSupportedNetworkIdsForSend().includes(networkId)) return networkId
  // As users know it, else as the code has it.
  const network = networkId ? NETWORK_NAMES[networkId] : name.replace(/^eip155:/i, '')
  throw new PaymentRefusal(ErrorMessages.NETWORK_NOT_OFFERED, { network })
}
