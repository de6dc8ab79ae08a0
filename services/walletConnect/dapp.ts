import { readFileSync } from 'node:fs'
import path from 'node:path'
import { encodeQR } from 'qr'
import { Html, html, page } from '../html'
import { Reply } from '../http'
import type { Service, World } from '../service'
import { networkIds, networks } from '../tokens'
import { webViewBridge } from '../webViewBridge'

const SDK = '../../node_modules/@walletconnect/sign-client/dist/index.umd.js'

const script = (file: string) =>
  new Reply(200, readFileSync(path.join(__dirname, file)), { 'content-type': 'text/javascript' })
const picture = (svg: string) => new Reply(200, svg, { 'content-type': 'image/svg+xml' })

const icon = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><rect width="24" height="24" rx="6" fill="#3b6cf6"/><path d="M5 16c3-10 5-10 5-4s2 4 4 1 2 2 5 2" fill="none" stroke="#fff" stroke-width="2" stroke-linecap="round"/></svg>`

const methods = [
  ['personal_sign', 'Sign a message'],
  ['eth_sign', 'Sign bytes'],
  ['eth_signTypedData', 'Sign typed data'],
  ['eth_signTypedData_v4', 'Sign typed data (v4)'],
  ['eth_signTransaction', 'Sign a tip'],
  ['eth_sendTransaction', 'Send a tip'],
]

/** A dapp on the real SDK that asks for all that the wallet serves. `dappPage.js` runs in its page. */
export const localDapp = ({ appUrl }: World): Service => ({
  routes: {
    'GET /dapp': () =>
      page(
        'Signature Lab',
        html`${new Html(webViewBridge)}
        <style>#pairing img { display: block; width: 16em; max-width: 100% } p { overflow-wrap: anywhere }</style>
        <p id="account"></p>
        <button id="connect" hidden>Connect a wallet</button>
        <div id="pairing" hidden>
          <p><a target="_blank" data-wallet="${appUrl}">Open the wallet</a>, or scan this with it:</p>
          <img alt="The pairing code"><code></code>
        </div>
        <form id="requests" style="display: none">
          <label>Network<select name="chainId">${networkIds.map(
            (id) => html`<option value="eip155:${networks[id].chainId}">${networks[id].name}`
          )}</select></label>
          ${methods.map(([method, label]) => html`<button value="${method}">${label}</button>`)}
          <button type="button" id="disconnect">Disconnect</button>
        </form>
        <p id="result" role="status"></p>
        <script src="/dapp/sdk.js"></script><script type="module" src="/dapp/page.js"></script>`
      ),
    'GET /dapp/sdk.js': () => script(SDK),
    'GET /dapp/page.js': () => script('dappPage.js'),
    'GET /dapp/icon.svg': () => picture(icon),
    'GET /dapp/code.svg': ({ query }) =>
      picture(encodeQR(query.get('text') ?? '', 'svg', { border: 4 })),
  },
  section: {
    title: 'A dapp',
    body: () =>
      html`<p><a href="/dapp">Signature Lab</a> connects to the wallet by WalletConnect, and asks it for signatures and payments.</p>`,
  },
})
