/*
 * Sells gift cards for tokens on one chain. The page posts a product and a currency, gets a charge
 * with an address of its own, hands it to the wallet and, once the wallet reports the payment as
 * sent, asks for the code every second. The server trusts no such report: at each question it
 * reads the token balance of the charge's address from the chain, and gives out the code only when
 * that covers the amount.
 */
import { randomBytes } from 'node:crypto'
import { type Address, encodeFunctionData, erc20Abi, type Hex, parseUnits } from 'viem'
import { Html, html, page } from '../html'
import { Refusal } from '../http'
import { keys } from '../keys'
import type { Service, World } from '../service'
import { tokensOf } from '../tokens'
import { webViewBridge } from '../webViewBridge'

const networkId = 'celo-alfajores'
const prices: Record<string, string> = { Groceries: '10', Airtime: '2.5' }

interface Charge {
  /** This charge has it alone, so what arrives there is for this one. */
  address: Address
  /**
   * In whole tokens of the currency, as a decimal text; prices are not converted, so Groceries
   * cost 10 of whichever token pays.
   */
  amount: string
  currency: string
  description: string
  /**
   * Made with the charge but left out of the answer that creates it; the buyer sees it only after
   * payment.
   */
  code: string
}

/**
 * Only the symbol is put in upper case, so the currency must come that way: 'CUSD' finds cUSD,
 * while 'cUSD' finds nothing.
 */
const tokenOf = (currency: string) =>
  tokensOf(networkId).find(({ symbol }) => symbol.toUpperCase() === currency)

/**
 * The buttons stay disabled until the wallet's object exists, since a purchase reads its currency
 * from there. The two payment callbacks are set before the wallet gets the request, so that
 * neither outcome is missed. While polling, a failed question counts as not yet paid and is asked
 * again.
 */
const shop = html`${new Html(webViewBridge)}
<p id="account">Open this page in the wallet.</p>
<form>${Object.entries(prices).map(
  ([name, price]) =>
    html`<button name="product" value="${name}" disabled>${name}: ${price}</button>`
)}<output></output></form>
<p><a href="/about/gift-card-terms" id="terms">Terms</a></p>
<script>
  const say = (text) => (document.querySelector('output').textContent = text)
  const ask = async (path, body) => {
    const answer = await fetch(path, body && { method: 'POST', body: JSON.stringify(body) })
    if (!answer.ok) throw new Error(await answer.text())
    return answer.json()
  }

  // The wallet changes its balances without notice, and in a browser it comes a moment after the page.
  setInterval(() => {
    if (!window.walletApp) return
    const { paymentCurrency, balances, phoneNumber } = walletApp
    account.textContent = 'You have ' + (balances[paymentCurrency] ?? 'some') + ' ' + paymentCurrency +
      '. Airtime goes to ' + (phoneNumber ?? 'a number of your choice') + '.'
    for (const button of document.querySelectorAll('button')) button.disabled = false
  }, 100)

  async function deliver(chargeId) {
    say('Waiting for the payment…')
    const { code } = await ask('charges/' + chargeId).catch(() => ({}))
    if (code) say('Paid. Your code is ' + code)
    else setTimeout(deliver, 1000, chargeId)
  }

  document.querySelector('form').onsubmit = (event) => {
    event.preventDefault()
    ask('charges', { product: event.submitter.value, currency: walletApp.paymentCurrency }).then(
      (charge) => {
        walletApp.paymentSent = () => deliver(charge.chargeId)
        walletApp.paymentCancelled = () => say('Cancelled. Nothing was paid.')
        walletApp.onPaymentRequest(charge)
      },
      (error) => say(error.message)
    )
  }
  terms.onclick = (event) => {
    if (!window.walletApp) return
    event.preventDefault()
    walletApp.openUrl(terms.href)
  }
</script>`

/** A merchant of gift cards, who hands out a code once the money is on the chain. */
export function giftCardsService({ chains, keep }: World): Service {
  const charges = keep('giftCardCharges', new Map<string, Charge>())

  async function isPaid({ address, amount, currency }: Charge) {
    // A charge is stored only after its currency was found, so there is a token here.
    const token = tokenOf(currency)!
    const data = encodeFunctionData({ abi: erc20Abi, functionName: 'balanceOf', args: [address] })
    // CELO has a contract address as well, so the same balanceOf call serves every token of this
    // network.
    const call = [{ to: token.address, data }, 'latest']
    const balance = BigInt(await chains[networkId].request<Hex>('eth_call', call))
    // Compared in the token's smallest units: '2.5' with 6 decimals is 2500000. Paying too much,
    // or in several parts, counts as paid too.
    return balance >= parseUnits(amount, token.decimals)
  }

  return {
    routes: {
      'GET /gift-cards/dapp': ({ query }) => {
        if (query.get('key') !== keys.giftCards) throw new Refusal(401, 'Unknown key')
        return page('Gift cards', shop)
      },
      'POST /gift-cards/charges': ({ json }) => {
        const { product, currency } = json<{ product: string; currency: string }>()
        const amount = prices[product]
        if (!amount || !tokenOf(currency)) throw new Refusal(400, `Not sold for ${currency}.`)
        // Numbered from the size of the map, which gives each charge a new id as long as none is
        // deleted.
        const chargeId = `charge-${charges.size + 1}`
        // A fresh random address holds nothing yet, so an earlier payment cannot settle this
        // charge.
        const address: Address = `0x${randomBytes(20).toString('hex')}`
        const charge = { address, amount, currency, description: product }
        charges.set(chargeId, { ...charge, code: randomBytes(4).toString('hex').toUpperCase() })
        return { ...charge, chargeId }
      },
      'GET /gift-cards/charges/:id': async ({ params }) => {
        const charge = charges.get(params.id!)
        if (!charge) throw new Refusal(404, 'No such charge')
        return { code: (await isPaid(charge)) ? charge.code : null }
      },
    },
  }
}
