import BigNumber from 'bignumber.js'
import { approvalsFor } from 'src/chain/approvalsFor'
import { prepareTransactions } from 'src/chain/prepareTransactions'
import type { BaseTransaction } from 'src/chain/types'
import { getEscrow } from 'src/jumpstart/config'
import { jumpstartEscrowAbi } from 'src/jumpstart/escrowAbi'
import { useSelector } from 'src/store/hooks'
import { feeCurrenciesSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { tokenAmountInSmallestUnit } from 'src/tokens/units'
import { useRenewal } from 'src/transactions/sending/useRenewal'
import { Logger } from 'src/utils/Logger'
import { useAsync, useAsyncCallback } from 'src/utils/useAsync'
import type { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'
import { type Address, encodeFunctionData } from 'viem'

const TAG = 'src/send/usePrepareJumpstartTransactions'

interface Request {
  sendTokenAmountInSmallestUnit: BigNumber
  token: TokenInfo
  walletAddress: Address
  feeCurrencies: TokenInfo[]
  /** The address of the link's key. */
  publicKey: Address
}

/** The deposit, after an approval of just that amount when the escrow may not take it yet. */
async function createBaseJumpstartTransactions(
  escrow: Address,
  units: BigNumber,
  token: Address,
  networkId: NetworkId,
  from: Address,
  beneficiary: Address,
  depositGas: string
): Promise<BaseTransaction[]> {
  const amount = BigInt(units.toFixed(0, BigNumber.ROUND_UP))
  const approvals = await approvalsFor({ networkId, token, owner: from, spender: escrow, amount })
  const deposit = {
    from,
    to: escrow,
    value: 0n,
    data: encodeFunctionData({
      abi: jumpstartEscrowAbi,
      functionName: 'depositERC20',
      args: [beneficiary, token, amount],
    }),
    // No node can estimate the deposit before the approval is mined.
    gas: BigInt(depositGas),
  }
  return [...approvals, deposit]
}

async function prepareJumpstartTransactions({
  sendTokenAmountInSmallestUnit: units,
  token,
  walletAddress,
  feeCurrencies,
  publicKey,
}: Request) {
  if (!units.gt(0)) return undefined
  const { address, networkId, tokenId } = token
  if (!address) throw new Error(`jumpstart send token ${tokenId} has undefined address`)
  const { contractAddress, depositERC20GasEstimate: gas } = getEscrow(networkId) ?? {}
  if (!contractAddress || !gas || Number(gas) === 0) {
    throw new Error(
      `jumpstart contract address or deposit gas estimate on network ${networkId} is not provided in dynamic config`
    )
  }
  return prepareTransactions({
    feeCurrencies,
    spendToken: token,
    spendTokenAmount: units,
    baseTransactions: await createBaseJumpstartTransactions(
      contractAddress as Address,
      units,
      address as Address,
      networkId,
      walletAddress,
      publicKey,
      gas
    ),
    origin: 'jumpstart-send',
  })
}

/** For the last look at a link: at once, and anew as gas prices rise. */
export function useDeposit(token: TokenInfo | undefined, sendAmount: string, publicKey: Address) {
  const walletAddress = useSelector(walletAddressSelector) as Address
  const feeCurrencies = useSelector(
    (state) => token && feeCurrenciesSelector(state, token.networkId)
  )
  const preparation = useAsync(
    () => {
      if (!token || !feeCurrencies) return undefined
      const units = tokenAmountInSmallestUnit(new BigNumber(sendAmount), token.decimals)
      const sendTokenAmountInSmallestUnit = new BigNumber(units)
      const request = {
        sendTokenAmountInSmallestUnit,
        token,
        walletAddress,
        feeCurrencies,
        publicKey,
      }
      return prepareJumpstartTransactions(request)
    },
    [sendAmount, publicKey, token?.balance.toFixed()],
    { onError: (failure) => Logger.error(TAG, `useDeposit: ${failure}`) }
  )
  return { ...preparation, isOutdated: useRenewal(preparation.renew, !!preparation.result) }
}

/** Holds the outcome of the preparation that was started last, together with what it was for. */
export function usePrepareJumpstartTransactions() {
  const { result, error, execute, reset } = useAsyncCallback(
    async (request: Request) => ({ request, result: await prepareJumpstartTransactions(request) }),
    { onError: (failure) => Logger.error(TAG, `prepareTransactionsOutput: ${failure}`) }
  )
  return { ...result, error, start: execute, clear: reset }
}
