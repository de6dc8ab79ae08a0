import { redactUrl } from 'src/utils/redactUrl'

const key = `0x${'5ec1e7'.repeat(10)}abcd`
const pairing = `wc:7f6e504bfad60b485450578e05678ed3e8e8c4751d3c6160be17160d63ec90f9@2?relay-protocol=irn&symKey=${'5ec1e7'.repeat(10)}abcd`
const web = 'https://wallet.example'
const app = 'zentavo://wallet'

test.each([
  ['a claim link', `zentavo://wallet/jumpstart/${key}/celo-mainnet`, 'zentavo://wallet/jumpstart'],
  ['a claim link on the web', `${web}/jumpstart/${key}/op-mainnet`, `${web}/jumpstart`],
  [
    'a claim link inside another',
    `${app}/?link=${encodeURIComponent(`${web}/jumpstart/${key}/celo-mainnet`)}&apn=app`,
    `${app}/?link=${encodeURIComponent(`${web}/jumpstart`)}`,
  ],
  ['a WalletConnect link', pairing, 'wc:'],
  [
    'a WalletConnect link inside one of the app',
    `zentavo://wallet/wc?uri=${encodeURIComponent(pairing)}`,
    'zentavo://wallet/wc?uri=wc%3A',
  ],
  [
    'one that is encoded twice',
    `${app}/?link=${encodeURIComponent(`${web}/wc?uri=${encodeURIComponent(pairing)}`)}`,
    `${app}/?link=${encodeURIComponent(`${web}/wc?uri=wc%3A`)}`,
  ],
  [
    'links in the middle of a text',
    `Could not open "${web}/jumpstart/${key}/celo-mainnet", then ${pairing} failed (jumpstart)`,
    `Could not open "${web}/jumpstart", then wc: failed (jumpstart)`,
  ],
  [
    'a signed payment that a node refuses',
    'Request body: {"method":"eth_sendRawTransaction","params":["0x02f86a8301"]} Details: too low',
    'Request body: {"method":"eth_sendRawTransaction","params":["0x"]} Details: too low',
  ],
  [
    'a push token in a line of the engagement service',
    "CleverTap RN | setFCMPushToken | received : token: 'dQw4:APA91b-5ec1e7'",
    "CleverTap RN | setFCMPushToken | received : token: ''",
  ],
  [
    "a payee's name and number",
    `${app}/pay?address=0x12&displayName=Ana%20O'Hara&amount=1&e164PhoneNumber=%2B14155552671`,
    `${app}/pay?address=0x12&displayName=&amount=1&e164PhoneNumber=`,
  ],
  [
    'a payee in a link inside another',
    `${app}/?link=${encodeURIComponent(`${web}/pay?address=0x12&displayName=Ana%20Hara`)}&apn=app`,
    `${app}/?link=${encodeURIComponent(`${web}/pay?address=0x12&displayName=`)}&apn=app`,
  ],
  [
    'a link without secrets',
    `${app}/pay?address=0x12&amount=1`,
    `${app}/pay?address=0x12&amount=1`,
  ],
  [
    'pages that signed somebody in',
    `{"a":"${web}/welcome#access_token=5ec1e7","b":"${web}?code=5ec1e7"}`,
    `{"a":"${web}/welcome","b":"${web}"}`,
  ],
])('%s', (_name, url, redacted) => {
  expect(redactUrl(url)).toBe(redacted)
})
