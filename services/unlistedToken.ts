import type { Address } from 'viem'
import type { Chain } from './chains/chain'
import { tokenContract } from './chains/genesis'
import { place } from './contracts/placement'
import { html } from './html'
import type { Service, World } from './service'
import { networks, type Token } from './tokens'

/** Puts a token on a chain that the services know nothing of, as anybody can. */
export async function putUnlistedToken(
  chain: Chain,
  holder: Address,
  { symbol = 'ODD', decimals = 6, amount = '12.5' } = {}
): Promise<Address> {
  const address: Address = '0x0dd0000000000000000000000000000000000dd0'
  const token = { networkId: chain.networkId, address, name: 'Odd coin', symbol, decimals }
  await place(chain, [tokenContract(token, holder, amount)])
  return address
}

const token = {
  networkId: 'celo-alfajores',
  address: '0xc0ffee0000000000000000000000000000c0ffee',
  name: 'Coffee Club',
  symbol: 'BEAN',
  decimals: 18,
  priceUsd: 0,
  gift: '250',
} satisfies Token

/** A token that every wallet holds and no list names, so that a person has one to import. */
export const tokenToImport = ({ chains }: World): Service => ({
  gates: { show_import_tokens_flow: true },
  contracts: [tokenContract(token)],
  welcome: (address) => chains[token.networkId].fund(address, [{ token, amount: token.gift }]),
  section: {
    title: 'A token to import',
    body: () => html`
      <p>Every new wallet holds ${token.gift} ${token.symbol} (${token.name}) on ${networks[token.networkId].name}, which no list names. Import it at the end of the wallet's tokens:</p>
      <p><code>${token.address}</code></p>`,
  },
})
