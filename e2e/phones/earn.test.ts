import type { Address } from 'viem'
import { POOL } from '../../services/earn/pools'
import { readPool } from '../../services/earn/positions'
import { enterPin, expect, say, test } from './test'

test('a token is deposited into a pool, which offers it back', async ({
  phone,
  startWithWallet,
  services,
}) => {
  const { address } = await startWithWallet()
  await phone.press('#Tab/Discover', '#EarnEntrypoint', say('earnFlow.earnInfo.action.earn'))
  await phone.press(`#PoolCard/arbitrum-sepolia:${POOL}`, '#DepositButton')
  await phone.type('#EarnEnterAmount/TokenAmountInput', '25')
  await phone.reads(say('earnFlow.enterAmount.fees'))
  await phone.press('#EarnEnterAmount/Continue', '#EarnDeposit/PrimaryCta')
  await enterPin(phone)
  await phone.reads('-25.00 USDC')
  const deposited = async () =>
    (await readPool(services.chains['arbitrum-sepolia'], address as Address)).cost
  await expect.poll(deposited).toBe(25_000_000n)

  await phone.press('#Tab/Discover', '#EarnActivePools', `#PoolCard/arbitrum-sepolia:${POOL}`)
  await phone.press('#WithdrawButton', say('earnFlow.poolInfoScreen.withdrawBottomSheet.exit'))
  await phone.reads('#EarnConfirmationScreen/CTA')
})
