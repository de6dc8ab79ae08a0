const { SignClient } = globalThis['@walletconnect/sign-client']
const [account, connect, pairing, requests, disconnect, result] = [
  'account',
  'connect',
  'pairing',
  'requests',
  'disconnect',
  'result',
].map((id) => document.getElementById(id))

const client = await SignClient.init({
  relayUrl: `ws://${location.host}/relay`,
  projectId: 'local',
  telemetryEnabled: false,
  metadata: {
    name: 'Signature Lab',
    description: 'Asks for signatures and payments',
    url: location.origin,
    icons: [`${location.origin}/dapp/icon.svg`],
  },
})
client.core.verify.register = async () => {} // it would call the vendor

const session = () => client.session.getAll().at(-1)
const address = () => session()?.namespaces.eip155.accounts[0].split(':')[2]
const hex = (text) =>
  `0x${Array.from(new TextEncoder().encode(text), (byte) => byte.toString(16).padStart(2, '0')).join('')}`

function paramsOf(method, chainId) {
  if (method === 'personal_sign') return [hex('Hello from Signature Lab'), address()]
  if (method === 'eth_sign') return [address(), '0xdeadbeef']
  if (method.endsWith('Transaction')) {
    const to = '0x000000000000000000000000000000000000dEaD'
    return [{ from: address(), to, value: `0x${(10n ** 15n).toString(16)}` }]
  }
  const typedData = {
    domain: { name: 'Signature Lab', chainId: Number(chainId.split(':')[1]) },
    types: { Vote: [{ name: 'choice', type: 'string' }] },
    primaryType: 'Vote',
    message: { choice: 'Yes' },
  }
  return [address(), JSON.stringify(typedData)]
}

function draw() {
  account.textContent = session() ? `Connected to ${address()}` : 'No wallet is connected.'
  connect.hidden = !!session()
  requests.style.display = session() ? '' : 'none'
  pairing.hidden = true
}

/** Shows how it ended. */
async function attempt(work) {
  result.textContent = 'Waiting for the wallet…'
  result.textContent = await work().catch((error) => `Refused: ${error.message}`)
  draw()
}

function offer(uri) {
  const query = `wc?uri=${encodeURIComponent(uri)}`
  if (window.ReactNativeWebView) return location.assign(`zentavo://wallet/${query}`)
  const link = pairing.querySelector('a')
  link.href = `${link.dataset.wallet || 'zentavo://wallet'}/${query}`
  pairing.querySelector('img').src = `/dapp/code.svg?text=${encodeURIComponent(uri)}`
  pairing.querySelector('code').textContent = uri
  pairing.hidden = false
}

connect.onclick = () =>
  attempt(async () => {
    const eip155 = {
      chains: Array.from(requests.chainId.options, ({ value }) => value),
      methods: Array.from(requests.querySelectorAll('button[value]'), ({ value }) => value),
      events: ['accountsChanged', 'chainChanged'],
    }
    const { uri, approval } = await client.connect({ optionalNamespaces: { eip155 } })
    offer(uri)
    await approval()
    return ''
  })

requests.onsubmit = (event) => {
  event.preventDefault()
  const method = event.submitter.value
  const chainId = requests.chainId.value
  const request = { method, params: paramsOf(method, chainId) }
  attempt(() => client.request({ topic: session().topic, chainId, request }))
}

disconnect.onclick = () =>
  attempt(async () => {
    const reason = { code: 6000, message: 'User disconnected.' }
    await client.disconnect({ topic: session().topic, reason })
    return ''
  })

client.on('session_delete', draw)
draw()
