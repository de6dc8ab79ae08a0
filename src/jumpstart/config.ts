import { LIVE_LINK_ESCROWS } from 'src/config'
import { getDynamicConfigParams } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import type { NetworkId } from 'src/web3/networks'

export const JumpstartConfig = DynamicConfigs[StatsigDynamicConfigs.WALLET_JUMPSTART_CONFIG]

const getEscrows = () => getDynamicConfigParams(JumpstartConfig).jumpstartContracts ?? {}

/**
 * What is configured of a network's escrow; nothing where links can't be made. The remote configuration can switch
 * an escrow off, but only a release brings another: it gets the users' money.
 */
export function getEscrow(networkId: NetworkId) {
  const escrow = getEscrows()[networkId]
  return LIVE_LINK_ESCROWS.includes(`${escrow?.contractAddress}`.toLowerCase()) ? escrow : undefined
}

/** Before the first answer with the config no network has an escrow. */
export const areEscrowsKnown = () => Object.keys(getEscrows()).length > 0

/** Whether the address holds, or once held, the money of this network's links. */
export const isEscrowAddress = (escrow: ReturnType<typeof getEscrow>, address?: string) =>
  [escrow?.contractAddress, escrow?.retiredContractAddresses]
    .flat()
    // Nobody has checked the config's entries, and the feed asks here for each payment that it draws.
    .some((each) => typeof each === 'string' && each.toLowerCase() === address?.toLowerCase())
