import { isAddress } from 'viem'
import { accountService } from './api/account'
import { html } from './html'
import { Refusal } from './http'
import type { Service, World } from './service'
import { knownNetwork, networks, tokenId, tokens, tokensOf } from './tokens'

type Wish = Partial<Record<'address' | 'networkId' | 'symbol' | 'tokenId' | 'amount', string>>

/** Test money: for every new wallet, and for whoever asks. */
export function faucet({ chains, use }: World): Service {
  const account = use(accountService)

  return {
    welcome: (address) => Promise.all(Object.values(chains).map((chain) => chain.fund(address))),

    routes: {
      /** A token by its id, or by network and symbol; without one, all that a new wallet gets there. */
      'POST /test/fund': async ({ json }) => {
        const wish = json<Wish>()
        const { address = '', symbol } = wish
        const networkId = knownNetwork(wish.networkId ?? wish.tokenId?.split(':')[0])
        const token = tokensOf(networkId).find(
          (token) => token.symbol === symbol || tokenId(token) === wish.tokenId
        )
        if ((symbol || wish.tokenId) && !token) {
          throw new Refusal(400, `No ${symbol ?? wish.tokenId} on ${networkId}`)
        }
        if (!isAddress(address, { strict: false })) {
          throw new Refusal(400, 'That is no address.')
        }
        if (wish.amount && !/^\d{1,7}(\.\d+)?$/.test(wish.amount)) {
          throw new Refusal(400, 'The amount is a number below ten million, such as 12.5.')
        }
        const gift = token && { token, amount: wish.amount || token.gift }
        const hashes = await chains[networkId].fund(address, gift && [gift])
        return { hashes, message: gift && `Sent ${gift.amount} ${gift.token.symbol}.` }
      },
    },

    section: {
      title: 'Faucet',
      body: () => html`
        <p>A new wallet gets money on every network by itself. Here is more.</p>
        <form action="/test/fund">
          ${account.addressField()}
          <label>Token <select name="tokenId">${tokens.map(
            (token) =>
              html`<option value="${tokenId(token)}">${token.symbol} on ${networks[token.networkId].name}</option>`
          )}</select></label>
          <label>Amount <input name="amount" value="10" size="8" inputmode="decimal" required></label>
          <button>Send</button>
        </form>`,
    },
  }
}
