/*
 * Notes a page of shop.example as the one that followed a pairing link, and compares the
 * `verifyContext` that `withPageOrigin` returns for proposals with different claimed addresses.
 */
import type { VerifyContext, WalletConnectSessionProposal } from 'src/platform/walletConnect'
import { notePage, withPageOrigin } from 'src/walletConnect/pages'

const seen = (validation: VerifyContext['verified']['validation'], host: string) => ({
  verified: { validation, origin: `https://${host}` },
})

test.each([
  ["the page's own", 'shop.example', seen('UNKNOWN', ''), seen('VALID', 'shop.example')],
  ["another site's", 'bank.example', seen('UNKNOWN', ''), seen('INVALID', 'shop.example')],
  [
    "a stranger's in the page's name",
    'shop.example',
    seen('INVALID', 'thief.example'),
    seen('INVALID', 'thief.example'),
  ],
])(
  'a link in a page of shop.example is told for what it is: %s',
  (_, claimed, verifyContext, told) => {
    // The proposal's `pairingTopic` is found as a part of this link. Each row adds the link again
    // to the module's list, where the newest match counts.
    notePage('wc:topic@2', 'shop.example')
    const metadata = { url: `https://${claimed}` }
    const params = { pairingTopic: 'topic', proposer: { metadata } }
    const proposal = { params, verifyContext } as unknown as WalletConnectSessionProposal
    expect(withPageOrigin(proposal).verifyContext).toEqual(told)
  }
)
