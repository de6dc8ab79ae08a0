/*
 * Draws the picker as a full screen with four made-up tokens and handles it as a user would, by
 * typing and by pressing chips and rows. The outcome is read from the names on the screen, from
 * what the callback received and from the message for an empty list.
 */
import { screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import type { TokenFilterChip } from 'src/tokens/picker/filterTokens'
import TokenBottomSheet from 'src/tokens/picker/TokenBottomSheet'
import type { TokenInfo } from 'src/tokens/types'
import { type StoredTokenBalance, TokenPickerOrigin } from 'src/tokens/types'
import { NetworkId } from 'src/web3/networks'
import { draw } from 'testing/draw'
import { asTokenInfo, madeUpToken } from 'testing/tokens'

const celo = NetworkId['celo-alfajores']
const base = NetworkId['base-sepolia']

/**
 * No price by default; `details` comes last and can override that.
 */
const token = (symbol: string, name: string, details: Partial<StoredTokenBalance> = {}) =>
  asTokenInfo(madeUpToken(symbol, { name, priceUsd: undefined, ...details }))

/**
 * Only ETH lacks "usd" in both symbol and name. BUSDX has index 3 here but 2 among the search
 * results, which tells the two positions apart.
 */
const tokens = [
  token('USDC', 'Coin of dollars', { isStableCoin: true, networkId: base }),
  token('ETH', 'Ether', { networkId: base }),
  token('cUSD', 'Celo Dollar', { isStableCoin: true }),
  token('BUSDX', 'Odd'),
]

/**
 * One chip starts switched off and the other on, limited to Base, so the picker opens with two of
 * the four tokens.
 */
const chips: TokenFilterChip[] = [
  {
    id: 'stable',
    name: 'Stablecoins',
    isSelected: false,
    filterFn: (token: TokenInfo) => !!token.isStableCoin,
  },
  {
    id: 'network',
    name: 'Network',
    isSelected: true,
    allNetworkIds: [celo, base],
    selectedNetworkIds: [base],
    filterFn: ({ networkId }, networkIds) => !!networkIds?.includes(networkId),
  },
]

async function openPicker(filterChips?: TokenFilterChip[]) {
  const onTokenSelected = jest.fn()
  await draw(
    <TokenBottomSheet
      isScreen
      origin={TokenPickerOrigin.Send}
      title="Choose a token"
      tokens={tokens}
      searchEnabled
      filterChips={filterChips}
      onTokenSelected={onTokenSelected}
    />
  )
  return onTokenSelected
}

/**
 * Goes through `tokens`, so the symbols come in that order and not in the order on the screen.
 */
const shownNames = () =>
  tokens.filter(({ name }) => screen.queryByText(name)).map(({ symbol }) => symbol)

test('a search looks into symbols and names, and the choice comes with its place in what is shown', async () => {
  const onTokenSelected = await openPicker()
  await userEvent.type(screen.getByTestId('SearchInput'), 'usd')
  expect(shownNames()).toEqual(['USDC', 'cUSD', 'BUSDX'])
  await userEvent.click(screen.getByText('Odd'))
  expect(onTokenSelected).toHaveBeenCalledWith(tokens[3], 2)
})

test('all chosen filters have to fit, and an empty list says which ones it was', async () => {
  await openPicker(chips)
  expect(shownNames()).toEqual(['USDC', 'ETH'])
  await userEvent.click(screen.getByText('Stablecoins'))
  expect(shownNames()).toEqual(['USDC'])
  // ETH fits the text but is no stablecoin, and USDC passes both chips but lacks the text, so it
  // takes all the conditions together to empty the list.
  await userEvent.type(screen.getByTestId('SearchInput'), 'eth')
  expect(shownNames()).toEqual([])
  expect(screen.getByTestId('TokenBottomSheet/NoResult').textContent).toBe(
    'No assets found matching "eth" in the following categories: "Stablecoins", "Base Sepolia Network"'
  )
})
