import { publicClient } from 'src/chain/clients'
import type { Network } from 'src/web3/networks'
import { type Address, erc20Abi, type Hex, isAddressEqual, parseEventLogs, parseUnits } from 'viem'

/** Who has sent the owner just this amount, in whole tokens, by the transaction. Nobody when it did something else. */
export async function payerOf(
  network: Network,
  hash: string,
  token: string,
  owner: string,
  amount: string
) {
  const [address, to] = [token as Address, owner as Address]
  const [{ logs }, decimals] = await Promise.all([
    publicClient[network].getTransactionReceipt({ hash: hash as Hex }),
    publicClient[network].readContract({ address, abi: erc20Abi, functionName: 'decimals' }),
  ])
  const [transfer] = parseEventLogs({
    abi: erc20Abi,
    eventName: 'Transfer',
    args: { to, value: parseUnits(amount, decimals) },
    logs: logs.filter((log) => isAddressEqual(log.address, address)),
  })
  return transfer?.args.from.toLowerCase()
}
