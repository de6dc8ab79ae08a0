import { publicClient } from 'src/chain/clients'
import type { Network } from 'src/web3/networks'
import { type Address, erc20Abi, formatUnits, type Hex, isAddressEqual, parseEventLogs } from 'viem'

/** What a transaction has brought the owner of a token, in whole tokens, and from whom. Nothing when it brought none. */
export async function incomingPayment(
  network: Network,
  hash: string,
  token: string,
  owner: string
) {
  const [address, to] = [token as Address, owner as Address]
  const [{ logs }, decimals] = await Promise.all([
    publicClient[network].getTransactionReceipt({ hash: hash as Hex }),
    publicClient[network].readContract({ address, abi: erc20Abi, functionName: 'decimals' }),
  ])
  const [transfer] = parseEventLogs({
    abi: erc20Abi,
    eventName: 'Transfer',
    args: { to },
    logs: logs.filter((log) => isAddressEqual(log.address, address)),
  })
  if (!transfer?.args.value) return undefined
  const { from, value } = transfer.args
  return { address: from.toLowerCase(), value: formatUnits(value, decimals) }
}
