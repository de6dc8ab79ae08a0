import { getDynamicConfigParams } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import type { NetworkId } from 'src/web3/networks'

export const JumpstartConfig = DynamicConfigs[StatsigDynamicConfigs.WALLET_JUMPSTART_CONFIG]

const getEscrows = () => getDynamicConfigParams(JumpstartConfig).jumpstartContracts ?? {}

/** What is configured of a network's escrow; nothing where links can't be made. */
export const getEscrow = (networkId: NetworkId) => getEscrows()[networkId]

/** Before the first answer with the config no network has an escrow. */
export const areEscrowsKnown = () => Object.keys(getEscrows()).length > 0

/** Whether the address holds, or once held, the money of this network's links. */
export const isEscrowAddress = (escrow: ReturnType<typeof getEscrow>, address?: string) =>
  [escrow?.contractAddress, escrow?.retiredContractAddresses]
    .flat()
    // Nobody has checked the config's entries, and the feed asks here for each payment that it draws.
    .some((each) => typeof each === 'string' && each.toLowerCase() === address?.toLowerCase())
