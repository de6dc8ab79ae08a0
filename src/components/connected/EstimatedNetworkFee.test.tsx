import { screen } from '@testing-library/react'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import EstimatedNetworkFee from 'src/components/connected/EstimatedNetworkFee'
import { NetworkId } from 'src/web3/networks'
import { draw } from 'testing/draw'
import { holding, madeUpToken } from 'testing/tokens'

const networkId = NetworkId['celo-alfajores']
const state = holding(
  madeUpToken('CELO', { tokenId: `${networkId}:native`, isNative: true }),
  madeUpToken('USD', { address: '0xd0', decimals: 17, priceUsd: '1' })
)
const transaction: SerializablePreparedTransaction = {
  from: '0x01',
  to: '0x02',
  gas: '900000',
  _estimatedGasUse: '100000',
  _baseFeePerGas: '4000000000000',
  maxPriorityFeePerGas: '1000000000000',
  maxFeePerGas: '9000000000000',
}

test.each<[string, SerializablePreparedTransaction[], string | undefined]>([
  ['the probable fee of all, not the highest', [transaction, transaction], '1.00 CELO$2.00'],
  ['the fee in the token that pays it', [{ ...transaction, feeCurrency: '0xd0' }], '5.00 USD$5.00'],
  ['no fee before anything is prepared', [], '0.00 CELO$0.00'],
  ['nothing for an unknown token', [{ ...transaction, feeCurrency: '0xff' }], undefined],
  ['nothing without a price of gas', [{ ...transaction, _baseFeePerGas: undefined }], undefined],
])('shows %s', async (_, transactions, amounts) => {
  await draw(
    <EstimatedNetworkFee isLoading={false} networkId={networkId} transactions={transactions} />,
    { state }
  )
  expect(screen.queryByTestId('EstimatedNetworkFee')?.textContent).toBe(
    amounts && `Estimated Celo Alfajores Network Fee${amounts}`
  )
})
